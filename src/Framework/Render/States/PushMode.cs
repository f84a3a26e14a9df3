namespace Tallbrook.Framework.Render;

/// <summary>What happens to the states below when another is pushed; popping it takes that back.</summary>
public enum PushMode
{
    Additive,
    HideLast,
    HideAll,
}
