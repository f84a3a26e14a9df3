using Tallbrook.Board.Events;
using Tallbrook.Board.Model;

namespace Tallbrook.Game.Tests.Board.Specials;

public sealed class SpecialPiecesTests
{
    [Fact]
    public void A_tapped_rocket_clears_its_line_from_the_middle()
    {
        using TestBoard board = TestBoard.From("""
            rgryg
            gr-gr
            rgrgr
            """);
        board.Settle();
        board.Record<BeforeBombDamageEvent>(static evt => $"{evt.TargetCell}");
        board.Record<BoosterTriggeredEvent>(static evt => $"{evt.TriggerType}");
        board.Tap((2, 1));
        board.Settle();
        Assert.Equal("", string.Join(' ', board.TakeEvents()));
    }
}
