namespace Tallbrook.Engine.Ui;

/// <summary>How a sprite covers the rect of its image.</summary>
public enum ImageKind
{
    /// <summary>Stretched.</summary>
    Simple,

    /// <summary>The borders of the sprite keep their width, only what lies between them is stretched.</summary>
    Sliced,

    /// <summary>Sliced, but for the part in the middle: what is covered anyway needn't be drawn.</summary>
    SlicedHollow,

    /// <summary>Stretched and shown up to the fill amount, from the left.</summary>
    FilledHorizontally,

    /// <summary>Stretched and shown up to the fill amount, from the bottom.</summary>
    FilledVertically,

    /// <summary>Stretched and shown up to the fill amount, clockwise from the top.</summary>
    FilledRadially,
}
