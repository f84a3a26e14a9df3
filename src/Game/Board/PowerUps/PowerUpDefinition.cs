using System.Numerics;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Audio;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Tween;
using Tallbrook.Platform;

namespace Tallbrook.Board.PowerUps;

/// <summary>
/// A tool of the bar below the board. It begins when it is taken from the bar, acts when it has a target, and ends when its
/// work is done or it is put back. One object serves all sessions.
/// </summary>
public abstract partial class PowerUpDefinition :
    DataAsset,
    IProcessedSlotInputReceiver,
    IDisposable,
    IEventHandler<NonSlotAreaClicked>,
    IEventHandler<ChangeEvent<int>>
{
    [Designer]
    private IntVariable m_savedOwnedCount = null!;

    private int m_preUseHitLeft;

    [Designer]
    public Sprite? Icon { get; set; }

    /// <summary>What is offered when the player has none left.</summary>
    [Designer]
    public PowerUpPurchasableDefinition PurchasePopUpDefinition { get; set; } = null!;

    /// <summary>Levels with this flag lock it.</summary>
    [Designer]
    public LevelFlags DisableFlag { get; set; }

    /// <summary>Locks it in all levels.</summary>
    [Designer]
    public bool IsLocked { get; set; }

    /// <summary>What the player is told while it is locked. It decides nothing.</summary>
    [Designer]
    public int UnlockLevel { get; set; }

    /// <summary>What the player is told when <see cref="CanBeginExecution"/> refuses.</summary>
    [Designer]
    public string NotUsableWarning { get; set; } = "";

    /// <summary>Heard with the <see cref="PowerUpSoundEvent"/>.</summary>
    [Designer]
    public AudioClip? AudioClipOnUse { get; set; }

    [Designer]
    public AudioClip? AudioClipOnFinish { get; set; }

    /// <summary>The seconds from one to the other.</summary>
    [Designer]
    public float AudioClipOnFinishDelay { get; set; }

    [Designer]
    public VibrationPreset? VibrationOnUse { get; set; }

    [Designer(Min = 0)]
    public int VibrationCount { get; set; } = 1;

    /// <summary>What the player sees at work.</summary>
    [Designer]
    public PoolTemplate PoolObjectTemplate { get; set; } = null!;

    /// <summary>Whether it takes the board's input while it waits for a target.</summary>
    [Designer]
    public bool OverrideInput { get; set; } = true;

    /// <summary>Whether it keeps the board unstable from its action to its end.</summary>
    [Designer]
    public bool AddInstability { get; set; } = true;

    /// <summary>There is none between sessions.</summary>
    public GameSession Session { get; internal set; } = null!;

    /// <inheritdoc cref="Session"/>
    public PowerUpManager Manager { get; internal set; } = null!;

    /// <summary>Where the button lies in the world from which it was taken.</summary>
    public Vector3 ExecutionPosition { get; private set; }

    public int OwnedCount => m_savedOwnedCount.Value;

    public bool IsAvailable => OwnedCount > 0;

    /// <summary>The hits at obstacles since it began.</summary>
    public int HitLeft => Session is { IsCurrent: true } ? m_preUseHitLeft - Session.AnalyticsObserver.ObstacleHitLeft : 0;

    /// <summary>Whether the board's frame stays as it is while it waits for a target.</summary>
    public virtual bool IgnoreMaskedBorder => false;

    /// <summary>The pulse of a chosen item.</summary>
    protected TweenHandle ScaleHandle { get; set; }

    /// <summary>True from its beginning until it acts or ends.</summary>
    protected bool IsTargeting { get; private set; }

    public virtual void SetOwnedCount(int count) => m_savedOwnedCount.Value = count;

    public virtual void Consume() => SetOwnedCount(OwnedCount - 1);

    public virtual void AddCount(int count) => SetOwnedCount(OwnedCount + count);

    /// <summary>Runs when the bar has made its button ready for a session.</summary>
    public virtual void OnPrepared()
    {
        SetOwnedCount(OwnedCount);
        m_savedOwnedCount.AddValueChangedListener(this);
    }

    public virtual bool CanBeginExecution() => true;

    public void BeginExecute(Vector3 position)
    {
        ExecutionPosition = position;
        BeginExecute();
    }

    public virtual void BeginExecute()
    {
        IsTargeting = true;
        EventManager.Global.AddListener<NonSlotAreaClicked>(this);
        if (OverrideInput)
            Session.BoardViewManager.OverrideInputReceiver = this;
        m_preUseHitLeft = Session.AnalyticsObserver.ObstacleHitLeft;
        EventManager.Global.SendEvent(new PowerUpExecutionStartedEvent(IgnoreMaskedBorder));
        SendStateChange(isEnabled: true, isInstant: false);
    }

    /// <summary>From here on the use counts and can't be taken back.</summary>
    public virtual void OnActionExecuted()
    {
        StopTargeting();
        if (AddInstability)
            Session.StabilityManager.AddInstability(this);
        Manager.OnActionExecuted(this);
        EventManager.Global.SendEvent(new PowerUpExecutionFinishedEvent());
    }

    /// <summary>Gives back all that it took from the board, whether it has acted or not.</summary>
    public virtual void EndExecute()
    {
        StopTargeting();
        if (AddInstability)
            Session.StabilityManager.RemoveInstability(this);
        Manager.OnEndExecute(this);
        SendStateChange(isEnabled: false, isInstant: false);
    }

    public virtual void CancelSlotHighlight()
    {
        ScaleHandle.Kill();
        ScaleHandle = default;
    }

    /// <summary>Takes it out of its session, in the middle of its work too.</summary>
    public virtual void Dispose()
    {
        m_savedOwnedCount.RemoveValueChangedListener(this);
        Session = null!;
        Manager = null!;
        ScaleHandle.Kill();
        ScaleHandle = default;
        StopMotions();
    }

    public void SendBoardActionStartedEvent() => SendOnBothBuses(new PowerUpBoardActionStartedEvent());

    /// <summary>Must follow every <see cref="SendBoardActionStartedEvent"/>: the board holds its cascades back for open actions.</summary>
    public void SendBoardActionFinishedEvent(int hitLeftChangeAmount) => SendOnBothBuses(new PowerUpBoardActionFinishedEvent(hitLeftChangeAmount));

    public void OnEventReceived(ref NonSlotAreaClicked evt)
    {
        if (Session.TutorialManager.IsTutorialCompleted())
            Manager.CancelActivePowerUp();
    }

    /// <summary>The bar shows the count, whoever changes it.</summary>
    public void OnEventReceived(ref ChangeEvent<int> evt) => Manager.RefreshPowerUpUI(Manager.IndexOf(this));

    public virtual void OnBeginHover(int slot)
    {
    }

    public virtual void OnEndHover(int slot)
    {
    }

    public void OnPointerDown(int slot)
    {
    }

    public void OnPointerUp()
    {
    }

    public virtual void OnClick(int slot)
    {
    }

    public virtual void OnRightClick(int slot)
    {
    }

    public virtual void OnBeginDrag(int slot)
    {
    }

    public virtual void OnEndDrag(int src, int? dst)
    {
    }

    /// <summary>Sends the event of its kind, by which its view darkens the screen or clears it.</summary>
    protected abstract void SendStateChange(bool isEnabled, bool isInstant);

    protected override void OnLoaded() => PoolObjectTemplate?.CheckStaysWith(this);

    private void StopTargeting()
    {
        IsTargeting = false;
        EventManager.Global.RemoveListener<NonSlotAreaClicked>(this);
        // Once the board has its input back, to take it again would lose a press that has begun there.
        if (Session.BoardViewManager.OverrideInputReceiver == this)
            Session.BoardViewManager.OverrideInputReceiver = null;
    }

    private void SendOnBothBuses<T>(T evt)
        where T : struct, IEvent
    {
        Session.EventManager.SendEvent(evt);
        EventManager.Global.SendEvent(evt);
    }
}
