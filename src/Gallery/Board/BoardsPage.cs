/*
 * Shows a still board built from a text map, without starting a session. Build flattens the map
 * into flags by slot, once for '#' and once for '~': the first mask shapes both the frame and the
 * cell mesh, the second the pipe meshes. One view manager is passed to the path finder and to the
 * meshes, so that they all work from the same view.
 */
using System.Numerics;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;
using Tallbrook.Ui;

namespace Tallbrook.Gallery;

/// <summary>A board with every kind of corner in its frame, and pipes.</summary>
internal static class BoardsPage
{
    private const float ViewWidth = 9.66f;

    // From the top down.
    private static readonly string[] s_rows =
    [
        "..##.##..",
        ".#######.",
        "#~##.##~#",
        "###...#~#",
        "####.####",
        ".........",
        "#.#.#####",
        ".#..#.#.#",
        "#.#.#####",
        "....#.###",
        "###.###.#",
    ];

    /// <summary>
    /// The place in this list decides the sorting order: the back gets 2 and the front 3, both
    /// above the cells at -2.
    /// </summary>
    private static readonly string[] s_pipeSprites = ["board/pipe_back", "board/pipe"];

    [GalleryPage("boards")]
    public static void Build()
    {
        Camera camera = ViewCamera.Add(ViewWidth);
        camera.Background = Color.FromHex("#7fc4cf");
        camera.SceneObject.AddComponent<CameraTag>(t => t.CameraId = "Board");
        int width = s_rows[0].Length;
        // Cells lie one unit apart with the first at the origin, so the middle of 9 by 11 cells is
        // (4, 5).
        camera.Transform.Position = new Vector3((width - 1) / 2f, (s_rows.Length - 1) / 2f, -10f);

        new SceneObject("Borders").AddComponent<PrefabPool>(p => p.Template = BoardBorder.Template);
        BoardViewManager view = new SceneObject("View").AddComponent<BoardViewManager>();
        // Slots count from the bottom row up, hence the reversal: the first character of the last
        // line becomes index 0. Each line must be as long as the first, or the rows above a
        // shorter one would slip sideways.
        bool[] mask = [.. s_rows.Reverse().SelectMany(r => r).Select(c => c == '#')];
        new SceneObject("Frame").AddComponent<BoardBorderRenderer>().GenerateBorders(PathUtility.FindPaths(view, mask, width, s_rows.Length));
        Sprite tile = EngineHost.Current.Assets.Get<Sprite>("board/cell");
        CellMesh cells = new(tile);
        cells.Build(view, mask, width);
        AddMesh(tile, cells.Mesh, order: -2);

        bool[] pipes = [.. s_rows.Reverse().SelectMany(r => r).Select(c => c == '~')];
        for (int i = 0; i < s_pipeSprites.Length; i++)
        {
            Sprite sprite = EngineHost.Current.Assets.Get<Sprite>(s_pipeSprites[i]);
            PipeMesh mesh = new(sprite);
            mesh.Build(view, pipes, width);
            AddMesh(sprite, mesh.Mesh, order: 2 + i);
        }
    }

    private static void AddMesh(Sprite sprite, Mesh mesh, int order) =>
        new SceneObject(mesh.Name).AddComponent<SpriteMeshRenderer>(r =>
        {
            r.Sprite = sprite;
            r.OverrideMesh = mesh;
            r.SortingLayer = SortingUtility.BoardUnderlay;
            r.SortingOrder = order;
        });
}
