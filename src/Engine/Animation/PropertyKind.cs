namespace Tallbrook.Engine.Animation;

internal enum PropertyKind
{
    Number,

    /// <summary>Degrees, of which a blend takes the short way round.</summary>
    Angle,

    /// <summary>On or off, without a way between.</summary>
    Switch,

    Asset,
}
