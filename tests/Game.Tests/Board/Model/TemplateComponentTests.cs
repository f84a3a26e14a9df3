/*
 * Checks how components of an item template come alive when an item is created, and what happens
 * if the mode has no system for one. Templates are filled from JSON, items go through
 * ItemManager.CreateItem, and recorded events or reported errors show the outcome. What matters is
 * the order: listeners to a component's announcement may look up its records and its place on the
 * board.
 */
using Tallbrook.Board.Composite;
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;
using Tallbrook.Board.Obstacles;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class TemplateComponentTests
{
    [Fact]
    public void A_new_item_stands_on_the_board_with_its_records_when_its_components_are_announced()
    {
        using TestBoard board = TestBoard.From("""
            ....
            rgrg
            """);
        GameSession session = board.Session;
        ItemTemplate template = new() { Guid = 77, Chain = new ItemChain { Guid = 77 } };
        board.Host.Data.Fill(template, """
            {
              "m_layer": "Default", "m_width": 2, "m_flags": "Obstacle, DisableSelfFall",
              "Components": [{ "$type": "Cactus", "Direction": "Right" }, { "$type": "SelfConverter", "ConvertsTo": { "Value": 5 } }]
            }
            """, "item");
        // Presumes that Guid 77 is free, and comes before CreateItem so that the session's
        // database knows the template.
        session.ItemDatabase.Add(template);
        board.Record<ComponentAliveEvent<CompositeI>>(evt => Describe<CactusObstacleData>(evt.Item) + Describe<LivesData>(evt.Item));
        board.Record<ComponentAliveEvent<SelfConverter>>(evt => Describe<SelfConverterData>(evt.Item));
        board.Record<ItemCreatedEvent>();

        Item item = session.ItemManager.CreateItem(template, new ItemAddress(board.SlotOf((1, 1)), Layer.Default), createGraphic: false);

        // The converter tells of itself before it has its record.
        Assert.Equal(["on board: CactusObstacleData on board: LivesData ", "", "ItemCreatedEvent"], board.TakeEvents());
        Assert.Equal(2, session.ItemManager.GetComponent<LivesData>(item).Value.Lives);
        Assert.Equal(5, session.ItemManager.GetComponent<SelfConverterData>(item).Value.ConvertsTo.Value);
        // The item was created at column 1 and is two cells wide, so column 2 finds it as well.
        Assert.Equal(item, board[2, 1]);
        session.ItemManager.DestroyItem(item);

        // Yields text only if the record exists and the item's address is occupied at the moment
        // of the event. An empty string therefore means that one of the two was still missing.
        string Describe<T>(Item created)
            where T : unmanaged, IComponentData =>
            session.ItemManager.HasComponent<T>(created) && session.BoardManager.TryGetItem(created.Address, out _) ? $"on board: {typeof(T).Name} " : "";
    }

    [Fact]
    public void An_obstacle_whose_system_the_mode_lacks_is_reported()
    {
        using TestBoard board = TestBoard.From("r.");
        GameSystem system = board.Session.GetSystem<DonutComponentManager>()!;
        // The session keeps the system it already has, so the level is started again to build one
        // without it. The flag stays on the object after that, which is why it is set back below.
        system.IsEnabled = false;
        board.Runner.StartLevel(board.Session.Level, GameSessionTriggerType.PlayTest);
        board.Session.ItemManager.CreateItem(board.Host.Assets.Get<ItemTemplate>("items/obstacles/donut"), new ItemAddress(1, Layer.Default));
        system.IsEnabled = true;
        Assert.Equal(["No system in the game mode takes care of Donut, so it does nothing for donut."], board.TakeErrors());
    }
}
