using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;

namespace Tallbrook.Board.Model.Components;

/// <summary>Replaces the sound of destroyed items; without a clip they are silent.</summary>
public sealed class DestroyedAudioClip : TemplateComponent<DestroyedAudioClip>, IQuietComponent
{
    [Designer]
    public AudioClip? Clip { get; set; }

    /// <summary>For the hits on an obstacle, if they are to sound otherwise than its end.</summary>
    [Designer]
    public AudioClip? HitClip { get; set; }
}
