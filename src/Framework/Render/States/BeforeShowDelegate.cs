/*
 * Work that a UIIdentityOwner awaits before its show callbacks run.
 */
using Tallbrook.Framework.Async;

namespace Tallbrook.Framework.Render;

public delegate Promise BeforeShowDelegate();
