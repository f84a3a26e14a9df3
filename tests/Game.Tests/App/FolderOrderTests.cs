using NetArchTest.Rules;
using Tallbrook.Analytics;
using Tallbrook.App;
using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Meta;
using Tallbrook.Ui;

namespace Tallbrook.Game.Tests.App;

public sealed class FolderOrderTests
{
    private static readonly string[] s_fromBelow = ["Analytics", "Platform", "Ui", "Economy", "Board", "Social", "Meta", "LiveOps", "Screens", "App"];

    /// <summary>Who names a folder above his own, because any way round it would be harder to follow.</summary>
    private static readonly string[] s_exceptions =
    [
        // Hands each record on to the products of the platform.
        nameof(AnalyticsManager),
        // Screens lie before the board's camera while a level is on.
        nameof(CameraHelper),
        // They follow the level that is being played: what it costs, what it pays, and that a shop in front of it blocks it.
        nameof(LivesManager), nameof(RewardService), nameof(InGameShopManager),
        // What everybody may ask about the league, which answers it.
        nameof(CaptainsLeagueUtility), nameof(PreLevelPopupEnterHelper),
    ];

    [Fact]
    public void No_folder_of_the_game_names_one_above_it()
    {
        IEnumerable<string> offenders = s_fromBelow.SelectMany(static (folder, i) => Types.InAssembly(typeof(TallbrookGame).Assembly)
            .That().ResideInNamespace($"Tallbrook.{folder}")
            .ShouldNot().HaveDependencyOnAny([.. s_fromBelow[(i + 1)..].Select(static above => $"Tallbrook.{above}")])
            .GetResult().FailingTypeNames ?? []);
        IEnumerable<string> folders = typeof(TallbrookGame).Assembly.GetTypes().Select(static type => $"{type.Namespace}".Split('.'))
            .Where(static names => names[0] == "Tallbrook").Select(static names => names[1]);

        Assert.Equal(s_fromBelow.Order(), folders.Distinct().Order());
        Assert.Equal(s_exceptions.Order(), offenders.Select(static type => type.Split('/')[0].Split('.')[^1]).Distinct().Order());
    }
}
