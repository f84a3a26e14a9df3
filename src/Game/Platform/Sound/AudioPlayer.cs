using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Platform;

/// <summary>Lets buttons and animation clips play sounds by their place in a list.</summary>
public sealed class AudioPlayer : Component
{
    public IReadOnlyList<AudioData> List { get; set; } = [];

    [DesignerCallable]
    public void Play(int index)
    {
        if (index < 0 || index >= List.Count)
            EngineLog.Error($"Index {index} is out of range", this);
        else
            GlobalAudio.Instance.PlayOneShot(List[index].Clip, List[index].Volume);
    }
}
