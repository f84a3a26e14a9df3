using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.View;

/// <summary>What the board's scene needs to be heard.</summary>
internal static class BoardSound
{
    public static void Add()
    {
        new SceneObject("Sounds").AddComponent<AudioSourceController>();
        SceneObject node = new("Music");
        AudioSource source = node.AddComponent<AudioSource>(s => s.Loop = true);
        MusicController music = node.AddComponent<MusicController>(m => (m.Source, m.Music, m.Volume) = (source, "music/board", 0.6f));
        node.AddComponent<BoardMusicModifier>(m => m.Music = music);
        node.AddComponent<BoolObserver>(o => (o.Variable, o.Consumers, o.NotifyOnEnable) = (Variable.Get<BoolVariable>("Bool_MusicEnabled"), [music], false));
    }
}
