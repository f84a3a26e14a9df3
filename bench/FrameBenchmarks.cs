/*
 * Builds a scene of 81 cells once, then measures single frames in which the items move. SetUp
 * keeps the transforms of the items in m_items, and FallingBoard shifts them before it steps the
 * host, so that no frame finds the scene unchanged.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Bench;

/// <summary>The work of a frame on the main thread, without a device behind it.</summary>
[InProcess]
[MemoryDiagnoser]
public class FrameBenchmarks
{
    private readonly List<Transform> m_items = [];
    private EngineHost m_host = null!;
    private int m_frame;

    /// <summary>A board of 9 x 9 cells, each with a background, a shadowed item and an effect in a group.</summary>
    [GlobalSetup]
    public void SetUp()
    {
        m_host = new EngineHost(new HeadlessPlatform(Path.Combine(Path.GetTempPath(), "tallbrook-bench")));
        new SceneObject("camera").AddComponent<Camera>();
        Sprite sprite = new("square", Texture.White, new Rect(0f, 0f, 1f, 1f), pixelsPerUnit: 1f);
        Material shadow = new(Shaders.Shadow);
        for (int i = 0; i < 81; i++)
        {
            SceneObject cell = new("cell");
            // Centres the board on the origin: cell 0 is at (-4, -4), cell 40 at (0, 0) and cell
            // 80 at (4, 4).
            cell.Transform.Position = new Vector3((i % 9) - 4f, (i / 9) - 4f, 0f);
            Add(cell, order: -1);
            SceneObject item = new("item", cell.Transform);
            item.AddComponent<SortingGroup>();
            // Put in front of the renderer's own materials, so the shadow comes first in the list.
            Add(item, order: 0).Materials.Insert(0, shadow);
            Add(new SceneObject("effect", item.Transform), order: 1);
            m_items.Add(item.Transform);
        }

        SpriteRenderer Add(SceneObject owner, int order)
        {
            SpriteRenderer renderer = owner.AddComponent<SpriteRenderer>();
            renderer.Sprite = sprite;
            renderer.SortingOrder = order;
            return renderer;
        }
    }

    [GlobalCleanup]
    public void CleanUp() => m_host.Dispose();

    [Benchmark]
    public void FallingBoard()
    {
        m_frame++;
        // Each item rises from 0 to 59/60 in 60 frames and jumps back, one frame ahead of the item
        // before it. Its effect moves along as a child.
        for (int i = 0; i < m_items.Count; i++)
            m_items[i].LocalPosition = new Vector3(0f, (m_frame + i) % 60 / 60f, 0f);
        m_host.Step();
    }
}
