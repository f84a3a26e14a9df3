/*
 * Builds a highlight mesh from a chosen list of slots, so that margin and rounding can be judged
 * on the running board. OnCreated attaches a renderer to the component's mesh, and Generate
 * refills that same mesh, so it can be called again after a setting changes.
 */
using Tallbrook.Board.Model;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.View;

/// <summary>Shows the mesh that would light some slots of the current board.</summary>
public sealed class HighlightMeshTester : Component
{
    private const float CornerSmoothDistance = 0.0639714f;

    private readonly Mesh m_mesh = new("Highlight");

    public IReadOnlyList<int> SelectedSlots { get; set; } = [1, 2, 3, 12];

    public float Offset { get; set; } = 0.1f;

    public int CornerPointCount { get; set; } = 16;

    public void Generate()
    {
        GameSession session = GameSession.Current ?? throw new InvalidOperationException("There is no board.");
        // One flag per slot of the level, at the slot's own index; selected numbers outside that
        // range have no effect.
        bool[] map = [.. Enumerable.Range(0, session.Level.SlotCount).Select(SelectedSlots.Contains)];
        HighlightMeshGenerationUtility.Generate(
            session.BoardViewManager, session.Level.Width, session.Level.Height, map, m_mesh, Offset, CornerPointCount, CornerSmoothDistance);
    }

    protected override void OnCreated()
    {
        Material green = new(Shaders.Sprite, "Highlight test");
        green.Set(ShaderProperty.Color, new Color(0f, 1f, 0f, 0.5f));
        SceneObject.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = m_mesh;
            r.Material = green;
            r.SortingLayer = SortingUtility.BoardEffect;
        });
    }

    /// <summary>
    /// The component creates this mesh itself, so it also destroys it.
    /// </summary>
    protected override void OnDestroyed() => m_mesh.DestroyNow();
}
