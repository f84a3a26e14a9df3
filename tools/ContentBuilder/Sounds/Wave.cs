namespace Tallbrook.ContentBuilder.Sounds;

internal enum Wave
{
    Sine,
    Triangle,
    Noise,

    /// <summary>A sine whose phase another one shakes: bells and metal.</summary>
    Fm,

    /// <summary>A plucked string.</summary>
    Pluck,
}
