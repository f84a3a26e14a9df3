/*
 * Turns the level's item entries into board items once the session reaches late initialization.
 * The class sends itself the starting event, so it has to be subscribed before LateInitialize
 * runs. Its handler creates the items and then initializes the graphics.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Model;

/// <summary>Fills the board at the start, with a move to make and no match ready.</summary>
public sealed class BoardInitializer : GameSystem<BoardInitializer>, IEventHandler<InitializeBoardEvent>
{
    public override void SubscribeToEvents(GameSession session, EventManager eventManager)
    {
        base.SubscribeToEvents(session, eventManager);
        eventManager.AddListener<InitializeBoardEvent>(this, Priority.VeryHigh);
    }

    public override void LateInitialize(GameSession session)
    {
        base.LateInitialize(session);
        session.EventManager.SendEvent(new InitializeBoardEvent());
        session.EventManager.SendEvent(new InitializationCompletedEvent());
        // Listeners registered with the container's event manager rather than the session's get
        // their own completion event.
        DI.Resolve<EventManager>().SendEvent(new InitializationCompletedEvent());
    }

    public void OnEventReceived(ref InitializeBoardEvent evt)
    {
        // Unsubscribing first keeps a repeated event from creating the items twice.
        Session.EventManager.RemoveListener<InitializeBoardEvent>(this);
        foreach (LevelItemEntry entry in Session.Level.Items ?? [])
        {
            // Groups and ids below 1 create nothing here.
            if (!entry.IsGroup && entry.Id > 0)
                CreateItem(entry.Id, entry.Slot);
        }

        Session.GraphicManager.InitializeGraphics();
    }

    private void CreateItem(int templateId, int slot)
    {
        ItemTemplate template = GetItemTemplate(templateId);
        // The entry gives only the slot; the layer comes from the template.
        Session.ItemManager.CreateItem(template, new ItemAddress(slot, template.Layer));
    }
}
