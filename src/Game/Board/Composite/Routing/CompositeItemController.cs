using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Composite;

/// <summary>Runs one kind of obstacles that grow together. It hears of their items and hits from the <see cref="CompositeIManager"/> only.</summary>
public abstract class CompositeItemController : GameSystem
{
    public CompositeIManager CompositeIManager { get; private set; } = null!;

    /// <summary>Whether the dealer of a match's damage learns that the hit was taken, which lets him spare the item a second one.</summary>
    public virtual bool SetLinkDamageReceived => false;

    public override void ResolveDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.ResolveDependencies(session, boardContainer, sceneContainer);
        CompositeIManager = boardContainer.Resolve<CompositeIManager>();
    }

    /// <summary>Runs for the level's items while the board is filled, before they have graphics, and for every later one.</summary>
    public abstract void InitItem(Item item);

    /// <summary>One hit, however strong. Reporting it and counting for the goal are up to the controller.</summary>
    public abstract void HandleDamage(Item item);

    public virtual bool CanReceiveLinkDamage(in LinkDamageEvent evt) => true;
}

/// <typeparam name="T">The deriving class itself, under which it is found.</typeparam>
public abstract class CompositeItemController<T> : CompositeItemController
    where T : CompositeItemController<T>
{
    public override void BindDependencies(GameSession session, IDependencyContainer boardContainer, IDependencyContainer sceneContainer)
    {
        base.BindDependencies(session, boardContainer, sceneContainer);
        boardContainer.Bind((T)this);
    }
}
