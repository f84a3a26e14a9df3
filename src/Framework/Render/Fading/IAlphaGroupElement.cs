namespace Tallbrook.Framework.Render;

/// <summary>Something that an <see cref="AlphaGroup"/> fades.</summary>
public interface IAlphaGroupElement
{
    /// <summary>Takes the place of what the group applied before.</summary>
    void ApplyAlpha(AlphaGroup group, float alpha);

    void RemoveFromAlphaGroup(AlphaGroup group);
}
