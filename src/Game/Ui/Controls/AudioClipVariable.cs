using Tallbrook.Engine.Audio;
using Tallbrook.Framework.Core;

namespace Tallbrook.Ui;

/// <summary>A sound that many buttons share. It is never saved.</summary>
public sealed class AudioClipVariable : Variable<AudioClip?>
{
    public AudioClipVariable() => UseConfig = false;

    public override void Save()
    {
    }

    public override void Load()
    {
    }

    protected override bool ValueEquals(AudioClip? other) => ReferenceEquals(OwnValue, other);
}
