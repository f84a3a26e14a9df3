namespace Tallbrook.Gallery;

/// <summary>Marks the public static method that builds a page.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class GalleryPageAttribute(string name) : Attribute
{
    public string Name => name;
}
