/*
 * Checks which cells are damaged by a match and how an item lying on top passes the damage on or
 * stops it. Both tests call ApplyLinkDamage directly with the slots of a match, so no swipe or
 * fall takes part. The first records origin and target of each hit, the second listens on a cover
 * and on the item below it.
 */
using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Components;

namespace Tallbrook.Game.Tests.Board.Specials;

public sealed class LinkDamageManagerTests
{
    /// <summary>
    /// Slots 5 and 6 are the two reds. Each hits itself and its neighbours outside the match, so
    /// 5&gt;6 is missing. If the chain deals no link damage, only the hits on the match itself
    /// remain.
    /// </summary>
    [Theory]
    [InlineData(BoardFlags.None, "5>5 6>6 5>4 5>9 5>1 6>7 6>10 6>2")]
    [InlineData(BoardFlags.DisableDealLinkDamage, "5>5 6>6")]
    public void A_match_damages_itself_and_what_is_beside_it(BoardFlags chainFlags, string expected)
    {
        using TestBoard board = TestBoard.From("""
            gygy
            yrrg
            gygy
            """);
        TestBoard.TemplateOf('r').Chain.Flags = new ExtendedBoardFlags(chainFlags);
        board.Record<LinkDamageEvent>(static evt => $"{evt.OriginSlot}>{evt.TargetSlot}");
        board.Session.LinkDamageManager.ApplyLinkDamage([5, 6], board[1, 1].Chain);
        Assert.Equal(expected.Split(' ').Order(), board.TakeEvents().Order());
    }

    /// <summary>
    /// Slot 1 lies beside both matched slots, 0 and 3, and is therefore hit twice. The cover hears
    /// of each hit first; Consumed keeps it from the item below, and a cover destroyed by the first
    /// hit ends the matter for the second as well.
    /// </summary>
    [Theory]
    [InlineData(BoardFlags.None, DamageResult.None, "cover item cover item", 0)]
    [InlineData(BoardFlags.None, DamageResult.Received, "cover item cover item", 2)]
    [InlineData(BoardFlags.None, DamageResult.Consumed, "cover cover", 2)]
    [InlineData(BoardFlags.None, DamageResult.Consumed | DamageResult.PreventVfx, "cover cover", 0)]
    [InlineData(BoardFlags.None, DamageResult.Received | DamageResult.Consumed, "cover", 1, false)]
    [InlineData(BoardFlags.DisableReceiveLinkDamage, DamageResult.None, "", 0)]
    [InlineData(BoardFlags.DisableMultipleLinkDamage, DamageResult.Received, "cover item", 1)]
    public void What_lies_on_top_decides_who_else_is_hit(BoardFlags flags, DamageResult answer, string expected, int effectCount, bool stands = true)
    {
        using TestBoard board = TestBoard.From("""
            .r
            rg
            """);
        List<string> hits = [];
        Item cover = board.Cover((1, 0), flags);
        // No particle system has the id -7, so each attempt to show the effect leaves an error,
        // and counting those errors counts the effects.
        board.Session.ItemManager.SetComponent(cover, new LinkParticleSystemData(ParticleId: -7, ShadowParticleId: -1, InstantActivation: true, 0f));
        board.On(board[1, 0], (ref LinkDamageEvent _) => hits.Add("item"));
        board.On(cover, (ref LinkDamageEvent evt) =>
        {
            hits.Add("cover");
            evt.Result |= answer;
            if (!stands)
                board.Session.ItemManager.DestroyItem(cover);
        });
        board.Session.LinkDamageManager.ApplyLinkDamage([0, 3], board[0, 0].Chain);
        Assert.Equal(expected, string.Join(' ', hits));
        Assert.Equal(effectCount, board.TakeErrors().Count(error => error.Contains("particle system reference with id -7", StringComparison.Ordinal)));
    }
}
