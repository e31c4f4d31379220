#pragma once

#include "ui/skins/SkinProgram.h"
#include "ui/tree/Control.h"

namespace ui {

// Runs the steps of a program for one control. What they work on is the top of a stack.
struct SkinProgram::Run {
  struct Target {
    std::shared_ptr<Control> child = {};  // created here, and not yet in its parent
    Control* control = nullptr;
    void* object = nullptr;  // the whole object that members are set in
  };
  struct Reference {
    const Step* step;
    Target target;
  };

  const SkinProgram& program;
  Control& owner;
  Worked* worked = nullptr;
  std::vector<Target> targets = {{.control = &owner, .object = dynamic_cast<void*>(&owner)}};
  std::vector<Reference> references = {};

  void Do(const Step& step);
  void Finish();  // when all steps are done

 private:
  void Create(const Step& step);
  void Find(const Step& step);
  void AddAddon(const Step& step);
  void* Held(const Step& step) const;
  void SetObject(const Step& step);
  void Refer(const Reference& reference);
  void Fill(const Step& step);
  void End();
  void WorkOn(Target target);
};

}  // namespace ui
