using System.Numerics;
using JetBrains.Annotations;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;

namespace Tallbrook.Board.Model;

/// <summary>
/// A part of the board with its settings. One object serves all sessions of a game mode: what a session changes is undone at
/// its end. Each step below runs for all systems in the order of the game mode before the next step begins, and a failure is
/// logged and ends only the system's own step.
/// </summary>
public abstract class GameSystem : DataAsset, IGameSystem
{
    private readonly Dictionary<(object Owner, DesignerField Field), object?> m_overriddenFields = [];
    private CancellationTokenSource? m_gameEndCancellationTokenSource;
    private Action? m_globalListenerRemovals;

    /// <summary>Set before <see cref="IsInitialized"/>: also a session that ended in its start is cleaned up.</summary>
    private bool m_hasResolvedDependencies;

    /// <summary>A system that is switched off is left out, and takes the place of its kind in a derived game mode.</summary>
    [Designer]
    public bool IsEnabled { get; set; } = true;

    /// <summary>The session that runs the system; there is none between sessions.</summary>
    public GameSession Session { get; internal set; } = null!;

    public bool IsCreated { get; private set; }

    public bool IsInitialized { get; private set; }

    /// <summary>Columns of the board.</summary>
    public int Width { get; internal set; }

    /// <summary>Rows of the board.</summary>
    public int Height { get; internal set; }

    public int SlotCount { get; internal set; }

    /// <summary>Cancelled when the session ends.</summary>
    [PublicAPI]
    public CancellationToken GameEndCancellationToken => (m_gameEndCancellationTokenSource ??= new CancellationTokenSource()).Token;

    /// <summary>Gives the system's fields the values that the level has for them, until the session ends.</summary>
    public virtual void SetOverridableFields(LevelV2 level) => OverrideFields(this, level);

    /// <summary>Runs in the first session only: makes what lasts as long as the system.</summary>
    public virtual void OnCreate(GameSession session) => IsCreated = true;

    /// <summary>Binds the system where others look for it.</summary>
    /// <param name="boardContainer">Lives as long as the session.</param>
    /// <param name="sceneContainer">Holds the objects of the board's scene.</param>
    public virtual void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
    }

    /// <summary>Finds the others and makes what lasts as long as the session.</summary>
    /// <inheritdoc cref="BindDependencies"/>
    public virtual void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer) =>
        m_hasResolvedDependencies = true;

    /// <summary>Adds the system's listeners to the board's bus. Listeners that were added earlier are lost.</summary>
    public virtual void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
    }

    public virtual void Initialize(GameSession session) => IsInitialized = true;

    /// <summary>The board is filled in this step.</summary>
    public virtual void LateInitialize(GameSession session)
    {
    }

    /// <summary>Runs when the player sees the board.</summary>
    public virtual void Activate(GameSession session)
    {
    }

    /// <summary>Runs before the session ends because the player leaves it.</summary>
    public virtual void OnSessionQuit()
    {
    }

    /// <summary>Runs before the session ends because the program does.</summary>
    public virtual void OnApplicationQuit()
    {
    }

    /// <summary>Releases what <see cref="OnCreate"/> made.</summary>
    public virtual void DestroySystem() => IsCreated = false;

    /// <summary>Takes the system out of its session, however far it had come there.</summary>
    public void Dispose()
    {
        m_gameEndCancellationTokenSource?.Cancel();
        m_gameEndCancellationTokenSource?.Dispose();
        m_gameEndCancellationTokenSource = null;
        IsInitialized = false;
        m_globalListenerRemovals?.Invoke();
        m_globalListenerRemovals = null;
        try
        {
            if (m_hasResolvedDependencies)
                DisposeInternal();
        }
        catch (Exception exception)
        {
            EngineLog.Exception(new InvalidOperationException($"[{GetType().Name}] DisposeInternal failed", exception), this);
        }

        m_hasResolvedDependencies = false;
        Session = null!;
        RestoreFields();
    }

    /// <summary>Rows count upward.</summary>
    public void ToXY(int slot, out int x, out int y) => (y, x) = Math.DivRem(slot, Width);

    public Vector2Int ToCoord(int cellIndex) => new(cellIndex % Width, cellIndex / Width);

    /// <summary>False and -1 outside the board.</summary>
    public bool ToIndex(Vector2Int coord, out int cellIndex) => ToIndex(coord.X, coord.Y, out cellIndex);

    /// <inheritdoc cref="ToIndex(Vector2Int, out int)"/>
    public bool ToIndex(int x, int y, out int index)
    {
        bool isInRange = InRange(x, y);
        index = isInRange ? x + (y * Width) : -1;
        return isInRange;
    }

    /// <returns>Whether the board has the slot.</returns>
    [PublicAPI]
    public bool XYInRange(int slot, out int x, out int y)
    {
        ToXY(slot, out x, out y);
        return InRange(x, y);
    }

    public bool InRange(int x, int y) => (uint)x < (uint)Width && (uint)y < (uint)Height;

    [PublicAPI]
    public void LogWithSignature(string msg) => Log.Message(msg);

    public ItemTemplate GetItemTemplate(int id) => Session.ItemDatabase.GetItemTemplate(id);

    /// <exception cref="InvalidOperationException">There is no session.</exception>
    protected void ThrowIfInvalidSession()
    {
        if (GameSession.Current is null)
            throw new InvalidOperationException($"[{GetType().Name}] Session is null");
    }

    /// <summary>Hears events of the global bus until the session ends. The board's own bus ends by itself.</summary>
    protected void ListenGlobally<T>(Priority priority = Priority.Normal)
        where T : IEvent
    {
        EventManager bus = EventManager.Global;
        IEventHandler<T> handler = (IEventHandler<T>)this;
        bus.AddListener(handler, priority);
        m_globalListenerRemovals += () => bus.RemoveListener(handler);
    }

    /// <summary>Releases what the session made. <see cref="Session"/> is still set, but others may have ended already.</summary>
    protected virtual void DisposeInternal()
    {
    }

    /// <summary>Lets the level set simple designer fields of the system or of a part of it.</summary>
    private protected void OverrideFields(object owner, LevelV2 level)
    {
        Type type = owner.GetType();
        foreach (OverridableSystemFieldData entry in level.SystemOverrides ?? [])
        {
            if (entry.SystemType != type.Name
                || !DesignerType.Of(type).TryGetField(entry.FieldName ?? "", out DesignerField? field)
                || !IsOverridable(field.Type)
                || entry.GetValue() is not { } value)
            {
                continue;
            }

            if (field.Type == typeof(Overridable<float>) && value is float number)
                value = new Overridable<float> { Override = true, Value = number };
            m_overriddenFields.TryAdd((owner, field), field.GetValue(owner));
            field.SetValue(owner, value);
        }
    }

    private void RestoreFields()
    {
        foreach (((object owner, DesignerField field), object? value) in m_overriddenFields)
            field.SetValue(owner, value);
        m_overriddenFields.Clear();
    }

    private static bool IsOverridable(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(Vector2) || type == typeof(Vector3)
        || type == typeof(Overridable<float>);
}
