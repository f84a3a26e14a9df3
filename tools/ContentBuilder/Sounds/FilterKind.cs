namespace Tallbrook.ContentBuilder.Sounds;

/// <summary>What a filter lets pass.</summary>
internal enum FilterKind
{
    Low,
    Band,
    High,
}
