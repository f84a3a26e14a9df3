namespace Tallbrook.Framework.Tween;

/// <summary>A drawn curve that every method with an ease takes.</summary>
public readonly struct CustomEaseHandle(int index)
{
    public static implicit operator JTEase(CustomEaseHandle handle) => handle.ToEase();

    public JTEase ToEase() => (JTEase)index;
}
