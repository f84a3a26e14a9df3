namespace Tallbrook.Ui;

/// <summary>The scene prefabs of the game and their groups.</summary>
public static class GameScenes
{
    /// <summary>What a level and the home screen both need. It is never switched off.</summary>
    public const string Shared = "Shared";

    /// <summary>The pages and bars of the home screen.</summary>
    public const string Main = "Main";

    /// <summary>The town.</summary>
    public const string Saga = "Saga";

    /// <summary>Where levels are played; a scene prefab, and the group that holds only it.</summary>
    public const string Board = "Board";

    /// <summary>The group of <see cref="Main"/> and <see cref="Saga"/>.</summary>
    public const string Meta = "Meta";

    internal static void RegisterGroups()
    {
        ScenePrefabManager.AddToSceneGroup(Meta, Main);
        ScenePrefabManager.AddToSceneGroup(Meta, Saga);
        ScenePrefabManager.AddToSceneGroup(Board, Board);
    }
}
