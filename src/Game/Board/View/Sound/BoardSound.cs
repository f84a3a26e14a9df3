/*
 * Adds the effects controller and the board music under one parent, and gives that music to the
 * modifier that lowers it.
 */
using Tallbrook.Engine.Scene;
using Tallbrook.Platform;

namespace Tallbrook.Board.View;

/// <summary>What the board's scene needs to be heard.</summary>
internal static class BoardSound
{
    public static void Add(Transform parent)
    {
        new SceneObject("Sounds", parent).AddComponent<AudioSourceController>();
        MusicController music = MusicController.Add(parent, "music/board");
        music.SceneObject.AddComponent<BoardMusicModifier>(m => m.Music = music);
    }
}
