using System.Numerics;
using Tallbrook.Board.Model;
using Tallbrook.Board.View;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Board.PowerUps;

/// <summary>The shape of the board with its frame, hidden behind it. Lifted by a view, it keeps the dark off all that is on the board.</summary>
internal sealed class BoardWindow : Component
{
    /// <summary>From a cell's middle to the outer edge of the frame.</summary>
    private const float Reach = 0.7f;

    /// <summary>How much is cut off a cell's corners, because the frame is round there.</summary>
    private const float Cut = 0.15f;

    private readonly Mesh m_mesh = new("Board window");
    private MeshRenderer m_renderer = null!;
    private Color m_color;

    /// <param name="color">That of the dark, into which its corners fade.</param>
    public static BoardWindow Add(Transform? parent, Color color)
    {
        SceneObject node = new("BoardWindow", parent);
        BoardWindow window = node.AddComponent<BoardWindow>();
        window.m_color = color;
        window.m_renderer = node.AddComponent<MeshRenderer>(r =>
        {
            r.Mesh = window.m_mesh;
            r.Material = SpriteRenderer.DefaultMaterial;
            r.Enabled = false;
            (r.SortingLayer, r.SortingOrder) = BoardOrder.Window;
        });
        return window;
    }

    public void Open(GameSession session)
    {
        m_mesh.Clear();
        for (int slot = 0; slot < session.Level.SlotCount; slot++)
        {
            if (session.BoardManager.GetSlotEnabled(slot) || session.BoardManager.GetSlotFallThrough(slot))
                AddCell(session.BoardViewManager.GetSlotWorldPosition(slot));
        }

        m_mesh.MarkChanged();
        m_renderer.Enabled = true;
    }

    public void Close() => m_renderer.Enabled = false;

    protected override void OnDestroyed() => m_mesh.DestroyNow();

    private void AddCell(Vector3 middle)
    {
        const float Side = Reach - Cut;
        int first = m_mesh.Vertices.Count;
        ReadOnlySpan<(float X, float Y)> outline =
            [(-Reach, -Side), (-Reach, Side), (-Side, Reach), (Side, Reach), (Reach, Side), (Reach, -Side), (Side, -Reach), (-Side, -Reach)];
        foreach ((float x, float y) in outline)
            m_mesh.Vertices.Add(new Vertex(middle + new Vector3(x, y, 0f), m_color, default));
        for (int i = 2; i < outline.Length; i++)
            m_mesh.Indices.AddRange([first, first + i - 1, first + i]);
    }
}
