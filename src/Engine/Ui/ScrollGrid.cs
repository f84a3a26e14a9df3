using System.Numerics;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.Engine.Ui;

public interface IScrollGridSource
{
    int CellCount { get; }

    float CellHeight { get; }

    ScrollGridCell CreateCell(RectTransform container);

    /// <summary>Shows the row of the cell's <see cref="ScrollGridCell.DataIndex"/>. The cell may be switched off meanwhile.</summary>
    void FillCell(ScrollGridCell cell);
}

public class ScrollGridCell : Component
{
    /// <summary>-1 before the cell is first filled.</summary>
    public int DataIndex { get; internal set; } = -1;

    /// <summary>What the grid moves to the row's place.</summary>
    public RectTransform ContainerTransform { get; internal set; } = null!;
}

/// <summary>
/// Shows any number of rows of one height in the <see cref="ScrollView"/> beside it, with only as many cells as can be
/// seen at once.
/// </summary>
public sealed class ScrollGrid : Component, IPointerHandler
{
    private readonly List<ScrollGridCell> m_cells = [];
    private IScrollGridSource? m_source;
    private Jump? m_jump;
    private float m_jumpedSeconds;

    public ScrollView Scroll => field ??= SceneObject.GetComponent<ScrollView>()!;

    /// <summary>Between the rows, and before the first and after the last.</summary>
    public float Spacing { get; set; }

    /// <summary>1 at the top, 0 at the bottom.</summary>
    public float NormalizedPosition => Scroll.MaxPosition > 0f ? 1f - (Scroll.Position / Scroll.MaxPosition) : 1f;

    private float CellHeight => m_source?.CellHeight ?? 0f;

    private float Pitch => CellHeight + Spacing;

    /// <summary>Fills all cells anew. The source stays the same for the grid's life.</summary>
    public void Initialize(IScrollGridSource source)
    {
        if (m_source is null)
            Scroll.Scrolled.Add(_ => ShowVisibleRows());
        m_source = source;
        m_jump = null;
        Scroll.Content.SizeDelta = Scroll.Content.SizeDelta with { Y = Spacing + (source.CellCount * Pitch) };
        foreach (ScrollGridCell cell in m_cells)
            cell.DataIndex = -1;
        ShowVisibleRows();
    }

    /// <summary>How far the content must move to show all of the row: less than 0 if it lies above, 0 if it shows.</summary>
    public float GetOffsetToShow(int row)
    {
        float top = (row * Pitch) - Scroll.Position;
        return top < 0f ? top : Math.Max(0f, top + Pitch + Spacing - Scroll.Viewport.Size.Y);
    }

    /// <summary>Scrolls until the row shows. A press on the list ends that, and then nobody is told.</summary>
    /// <param name="viewportShare">Where the row's upper edge comes to lie, from 0 at the top to 1 at the bottom.</param>
    public void JumpTo(int row, float seconds, Func<float, float> ease, float? viewportShare = null, Action? onDone = null)
    {
        float target = viewportShare is { } share ? Spacing + (row * Pitch) - (share * Scroll.Viewport.Size.Y) : Scroll.Position + GetOffsetToShow(row);
        Scroll.StopMovement();
        m_jump = new Jump(Scroll.Position, Math.Clamp(target, 0f, Scroll.MaxPosition), seconds, ease, onDone);
        m_jumpedSeconds = 0f;
    }

    void IPointerHandler.OnPointerDown(Vector2 pixel) => m_jump = null;

    protected override void OnUpdate()
    {
        if (m_jump is not { } jump)
            return;
        m_jumpedSeconds += EngineHost.Current.Clock.UnscaledDeltaTime;
        bool isDone = m_jumpedSeconds >= jump.Seconds;
        Scroll.Position = isDone ? jump.To : float.Lerp(jump.From, jump.To, jump.Ease(m_jumpedSeconds / jump.Seconds));
        if (!isDone)
            return;
        m_jump = null;
        jump.OnDone?.Invoke();
    }

    protected override void OnDisabled() => m_jump = null;

    protected override void OnRectSizeChanged() => ShowVisibleRows();

    private void ShowVisibleRows()
    {
        if (m_source is null)
            return;
        while (m_cells.Count < Math.Min(m_source.CellCount, (int)(Scroll.Viewport.Size.Y / Pitch) + 2))
            AddCell(m_source);
        int first = Math.Max(0, (int)(Scroll.Position / Pitch));
        for (int row = first; row < first + m_cells.Count; row++)
        {
            ScrollGridCell cell = m_cells[row % m_cells.Count];
            cell.ContainerTransform.SceneObject.SetActive(row < m_source.CellCount);
            if (row >= m_source.CellCount || cell.DataIndex == row)
                continue;
            cell.DataIndex = row;
            cell.ContainerTransform.AnchoredPosition = new Vector2(0f, -Spacing - (row * Pitch) - (CellHeight / 2f));
            m_source.FillCell(cell);
        }
    }

    private void AddCell(IScrollGridSource source)
    {
        RectTransform container = new SceneObject("Cell", Scroll.Content, isRect: true) { Layer = SceneObject.Layer }.RectTransform;
        container.AnchorMin = Vector2.UnitY;
        container.AnchorMax = Vector2.One;
        container.SizeDelta = new Vector2(0f, CellHeight);
        ScrollGridCell cell = source.CreateCell(container);
        cell.ContainerTransform = container;
        m_cells.Add(cell);
    }

    private sealed record Jump(float From, float To, float Seconds, Func<float, float> Ease, Action? OnDone);
}
