namespace Tallbrook.Framework.Render;

/// <summary>Each layer shows one <see cref="UIState"/> at a time.</summary>
public enum UILayer
{
    One,
    Two,
    Three,
    Four,
    Five,
}
