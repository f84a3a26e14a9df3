namespace Tallbrook.Engine.Audio.Synth;

/// <summary>What a filter lets pass.</summary>
internal enum FilterKind
{
    Low,
    Band,
    High,
}
