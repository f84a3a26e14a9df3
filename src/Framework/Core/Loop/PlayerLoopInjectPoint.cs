namespace Tallbrook.Framework.Core;

/// <summary>The framework's own stages of a frame, in their order.</summary>
public enum PlayerLoopInjectPoint
{
    /// <summary>Directly before components update.</summary>
    BeforeUpdate,

    /// <summary>Directly after components updated.</summary>
    AfterUpdate,

    /// <summary>Directly after the late update of components.</summary>
    AfterLateUpdate,

    /// <summary>After the picture was drawn.</summary>
    FrameEnd,
}
