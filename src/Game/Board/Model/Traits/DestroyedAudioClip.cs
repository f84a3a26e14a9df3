using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;

namespace Tallbrook.Board.Model.Components;

/// <summary>Replaces the sound of destroyed items; without a clip they are silent.</summary>
public sealed class DestroyedAudioClip : TemplateComponent<DestroyedAudioClip>
{
    [Designer]
    public AudioClip? Clip { get; set; }
}
