/*
 * Checks how ItemDatabase finds templates by id and by level within a chain, how it refuses
 * clashing entries, and how LevelItemDatabase adds changed copies for one level. The constructor
 * fills the database with levels 3 and 2 of chain 1001, and every test starts from that.
 * LevelItemDatabase is driven through static calls, so Dispose initialises it with an empty level
 * before the host goes.
 */
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Board.Specials;
using Tallbrook.Engine.Assets;

namespace Tallbrook.Game.Tests.Board.Model;

public sealed class ItemDatabaseTests : IDisposable
{
    private readonly HeadlessHost m_host = new();
    private readonly ItemDatabase m_database = new();

    public ItemDatabaseTests()
    {
        m_host.Host.Data.Register(typeof(ItemDatabase).Assembly);
        ItemChain crate = new() { Name = "crate", Guid = 1001 };
        // Level 3 goes in before level 2, so a sorted result can't come from the order of adding.
        // The ids become 2003 and 2002, and level 1 stays missing.
        foreach (int level in new[] { 3, 2 })
            m_database.Add(new ItemTemplate { Name = $"crate_{level}", Guid = 2000 + level, Chain = crate, Level = level });
    }

    public void Dispose()
    {
        LevelItemDatabase.Initialize(m_database, new LevelV2());
        m_host.Dispose();
    }

    [Fact]
    public void Templates_are_found_by_id_and_by_place_in_their_chain()
    {
        Assert.Equal("crate_3", m_database.GetItemTemplate(2003).Name);
        Assert.Equal("crate_2", m_database.GetLevelOfChain(1001, 2).Name);
        Assert.Equal("crate_2", m_database.GetFirstOfChain(1001).Name);
        // Level 5 doesn't exist, and the lookup falls back to the lowest level, 2, not to the
        // nearest, 3.
        Assert.True(m_database.TryGetLevelOfChainSafe(1001, 5, out ItemTemplate? lowest) && lowest.Level == 2);
        Assert.Equal([2, 3], m_database.GetChainItemsList(1001).Select(template => template.Level));
        Assert.Equal((3, -1), (m_database.GetMaxLevelOfChain(1001), m_database.GetMaxLevelOfChain(7)));
        Assert.Throws<KeyNotFoundException>(() => m_database.GetLevelOfChain(1001, 1));
    }

    [Fact]
    public void Two_items_with_one_id_are_refused()
    {
        ItemChain barrel = new() { Guid = 1002 };

        Assert.Throws<DesignerDataException>(() => m_database.Add(new ItemTemplate { Guid = 2003, Chain = barrel }));
        // The id 2005 is free here; the clash is a second chain object with the id 1001.
        Assert.Throws<DesignerDataException>(() => m_database.Add(new ItemTemplate { Guid = 2005, Chain = new ItemChain { Guid = 1001 } }));
    }

    [Fact]
    public void A_level_makes_changed_copies_for_itself()
    {
        // The flag is set on the source so that its absence from the copy shows that override
        // components start from their defaults.
        m_database.GetItemTemplate(2003).Components = [new MatchTnt { CanSwapObstacles = true }];
        // Two component types are named, yet the copy is expected to carry just the MatchTnt.
        LevelItemDatabase.Initialize(m_database, new LevelV2
        {
            ItemOverrides =
            [
                """
                {
                  "SourceChainId": 1001, "ChainId": 5001,
                  "LevelOverrides": [{
                    "Level": 3, "Guid": 7003, "Width": 2, "Height": 1,
                    "ComponentTypes": ["MatchTnt", "MatchRocket"], "Components": ["{ \"Range\": { \"MaxDistance\": 4 } }", "{}"]
                  }]
                }
                """,
            ],
        });

        ItemTemplate copy = m_database.GetLevelOfChain(5001, 3);
        Assert.Equal((7003, 2, 3), (copy.Guid, copy.Width, m_database.GetMaxLevelOfChain(5001)));
        MatchTnt bomb = Assert.IsType<MatchTnt>(Assert.Single(copy.Components));
        Assert.Equal((4, false), (bomb.Range.MaxDistance, bomb.CanSwapObstacles));
        Assert.True(LevelItemDatabase.TryGetOverrideItemChain(copy, out ChainId source) && source == 1001);
        Assert.Equal(1, m_database.GetItemTemplate(2003).Width);
        Assert.False(LevelItemDatabase.TryGetOverrideItemChain(m_database.GetItemTemplate(2003), out _));

        // Initialising with a level that has no overrides takes the earlier copies out of the
        // shared database again.
        LevelItemDatabase.Initialize(m_database, new LevelV2());
        Assert.False(m_database.TryGetItemTemplate(7003, out _));
    }
}
