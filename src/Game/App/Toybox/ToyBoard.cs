using System.Collections;
using System.Numerics;
using Tallbrook.Engine.Animation;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Input;
using Tallbrook.Engine.Loop;
using Tallbrook.Engine.Scene;

namespace Tallbrook.App.Toybox;

/// <summary>
/// A board to play with as long as there are no rules: a touched item pops, those above it fall, and a new one comes down
/// from behind the frame. Its cells are one unit wide, and the lowest left one is at the object's own place.
/// </summary>
internal sealed class ToyBoard : Component
{
    public const int Size = 9;

    private const float Gravity = 38f;

    /// <summary>How far an item falls before the one on top of it lets go.</summary>
    private const float Hesitation = 0.12f;

    /// <summary>Pops within this time go up the scale together.</summary>
    private const float StreakSeconds = 0.9f;

    /// <summary>The first frames take so long that nobody would see the items come.</summary>
    private const int FramesBeforeFall = 4;

    private static readonly string[] s_popSounds = [.. Enumerable.Range(1, 8).Select(i => $"board/match_{i}")];

    /// <summary>The items of each column from the lowest up; the place in the list is the row.</summary>
    private readonly List<ToyItem>[] m_columns = [.. Enumerable.Range(0, Size).Select(_ => new List<ToyItem>())];

    private BurstPool m_bursts = null!;
    private AudioSource m_sounds = null!;
    private int m_streak;
    private double m_streakEnd;

    /// <summary>Raised when the player touches an item.</summary>
    public event Action? Touched;

    /// <summary>Raised when an item pops, with its kind and place in the world.</summary>
    public event Action<ToyItemKind, Vector3>? Popped;

    public IReadOnlyList<ToyItemKind> Kinds { get; private set; } = [];

    public static ToyBoard Add()
    {
        SceneObject root = new("Board");
        root.Transform.Position = new Vector3(-(Size / 2), -(Size / 2), 0f);
        BoardFrame.Add(root.Transform, Size);
        return root.AddComponent<ToyBoard>();
    }

    public void PopRow(int row) => StartRoutine(PopInTurn([.. m_columns.Select(c => c[row])]));

    public void PopColumn(int column) => StartRoutine(PopInTurn([.. m_columns[column]]));

    /// <summary>Pops the items around a cell, the nearest first.</summary>
    public void PopAround(int column, int row) => StartRoutine(PopInTurn(
    [
        .. from c in Enumerable.Range(column - 1, 3)
           from r in Enumerable.Range(row - 1, 3)
           orderby Math.Abs(c - column) + Math.Abs(r - row)
           select m_columns[c][r],
    ]));

    /// <summary>Turns all items over in a wave that runs across the board.</summary>
    public void Shuffle() => StartRoutine(TurnInTurn());

    /// <summary>Lets the items above a popped one fall and sends the item down again as a new one.</summary>
    public void Replace(ToyItem item)
    {
        Vector3 place = item.Transform.Position;
        m_bursts.Play(item.Kind.Burst, place);
        Popped?.Invoke(item.Kind, place);

        List<ToyItem> column = m_columns[(int)item.Transform.LocalPosition.X];
        column.Remove(item);
        item.Become(Kinds[Random.Shared.Next(Kinds.Count)]);
        item.Height = Math.Max(Size, column[^1].Height + 1f);
        item.Speed = 0f;
        column.Add(item);
    }

    protected override void OnCreated()
    {
        Kinds = EngineHost.Current.Assets.GetAll<ToyItemKind>("toybox/items");
        m_bursts = new BurstPool(GameLayers.BoardEffect);
        m_sounds = SceneObject.AddComponent<AudioSource>();
        Template template = ToyItem.MakeTemplate(EngineHost.Current.Assets.Get<AnimatorController>("item"));
        for (int column = 0; column < Size; column++)
        {
            for (int row = 0; row < Size; row++)
            {
                ToyItem item = template.Instantiate(Transform).GetComponent<ToyItem>()!;
                item.Board = this;
                item.Become(PickKind(column, row));
                // The columns arrive one after the other, from the middle outward.
                item.Transform.LocalPosition = new Vector3(column, 0f, 0f);
                item.Height = Size + (1.3f * row) + Math.Abs(column - (Size / 2));
                m_columns[column].Add(item);
            }
        }
    }

    protected override void OnUpdate()
    {
        if (EngineHost.Current.Clock.FrameCount <= FramesBeforeFall)
            return;
        foreach (List<ToyItem> column in m_columns)
            Fall(column, EngineHost.Current.Clock.DeltaTime);

        InputState input = EngineHost.Current.Input;
        if (input.PointerWentDown && EngineHost.Current.Ui.Find(input.PointerPosition) is null
            && Find(ViewCamera.Main.PixelToWorld(input.PointerPosition)) is { IsPopping: false } item)
        {
            Pop(item);
            Touched?.Invoke();
        }
    }

    private void Fall(List<ToyItem> column, float seconds)
    {
        for (int row = 0; row < column.Count; row++)
        {
            ToyItem item = column[row];
            float floor = row == 0 ? 0f : column[row - 1].Height + 1f;
            bool isHeld = item.Height <= row || item.IsPopping || (item.Speed == 0f && item.Height - floor < Hesitation);
            if (isHeld)
                continue;
            item.Speed += Gravity * seconds;
            item.Height = Math.Max(item.Height - (item.Speed * seconds), floor);
            if (item.Height > row)
                continue;
            item.Height = row;
            item.Speed = 0f;
            item.Land();
            if (row == Size - 1)
                m_sounds.PlayOneShot(EngineHost.Current.Assets.Get<AudioClip>("board/land"), 0.5f);
        }
    }

    private void Pop(ToyItem item)
    {
        double now = EngineHost.Current.Clock.Time;
        m_streak = now < m_streakEnd ? Math.Min(m_streak + 1, s_popSounds.Length - 1) : 0;
        m_streakEnd = now + StreakSeconds;
        m_sounds.PlayOneShot(EngineHost.Current.Assets.Get<AudioClip>(s_popSounds[m_streak]));
        item.Pop();
    }

    private IEnumerator PopInTurn(ToyItem[] items)
    {
        foreach (ToyItem item in items)
        {
            if (!item.IsPopping)
                Pop(item);
            yield return new WaitSeconds(0.05f);
        }
    }

    private IEnumerator TurnInTurn()
    {
        for (int diagonal = 0; diagonal < 2 * Size; diagonal++)
        {
            for (int column = Math.Max(0, diagonal - Size + 1); column <= Math.Min(diagonal, Size - 1); column++)
                m_columns[column][diagonal - column].Turn(PickKind(column, diagonal - column));
            yield return new WaitSeconds(0.03f);
        }
    }

    private ToyItem? Find(Vector3 point)
    {
        Vector3 local = Transform.ToLocalPoint(point);
        int column = (int)MathF.Round(local.X);
        return column is < 0 or >= Size || local.Y < -0.5f || local.Y > Size - 0.5f
            ? null
            : m_columns[column].Find(i => Math.Abs(i.Height - local.Y) <= 0.5f);
    }

    /// <summary>A kind that makes no three in a row with the items to the left and below.</summary>
    private ToyItemKind PickKind(int column, int row)
    {
        ToyItemKind kind;
        do
            kind = Kinds[Random.Shared.Next(Kinds.Count)];
        while ((column > 1 && m_columns[column - 1][row].Kind == kind && m_columns[column - 2][row].Kind == kind)
            || (row > 1 && m_columns[column][row - 1].Kind == kind && m_columns[column][row - 2].Kind == kind));
        return kind;
    }
}
