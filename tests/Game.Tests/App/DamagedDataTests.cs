using System.Text;
using System.Text.RegularExpressions;
using Tallbrook.Player;

namespace Tallbrook.Game.Tests.App;

/// <summary>Every file of a real data folder is spoilt; the game must start, lose no more than the file held, and say so once.</summary>
public sealed partial class DamagedDataTests
{
    private static readonly Dictionary<string, Func<byte[], byte[]>> s_damages = new()
    {
        ["truncated"] = static content => content[..(content.Length / 2)],
        ["emptied"] = static _ => [],
        ["rubbish"] = static _ => [.. Enumerable.Range(0, 500).Select(static i => (byte)(i * i * 31 + 200))],
        ["negative"] = static content => Replace(content, Number(), "-7"),
        ["huge"] = static content => Replace(content, Number(), "2147483647"),
        ["too large"] = static content => Replace(content, Number(), "9000000000000000000"),
        ["no numbers"] = static content => Replace(content, Value(), "\"x\""),
        ["null"] = static content => Replace(content, Value(), "\"null\""),
    };

    private static readonly Lazy<(SavedGame Game, string Holdings)> s_veteran = new(PlayForAWhile);

    public static TheoryData<string> Damages => [.. s_damages.Keys];

    [Theory]
    [MemberData(nameof(Damages))]
    public void The_player_keeps_all_when_every_file_but_his_save_is(string damage)
    {
        (SavedGame game, string holdings) = s_veteran.Value;
        Spoil(game, damage, static path => path != SavedGame.MainFile).Play(
            life =>
            {
                life.ComeHome();
                Assert.Equal(holdings, $"{Holdings.Now}");
                LookAround(life);
            },
            cloud: CloudState.Well);
    }

    [Theory]
    [MemberData(nameof(Damages))]
    public void The_game_can_be_played_when_the_save_is(string damage) => Spoil(s_veteran.Value.Game, damage, static path => path == SavedGame.MainFile).Play(
        life =>
        {
            life.ComeHome();
            LookAround(life);
        },
        cloud: CloudState.Well);

    private static (SavedGame, string) PlayForAWhile()
    {
        string holdings = "";
        bool isNew = true;
        SavedGame game = (SavedGame.None with { Date = SavedGame.None.Date.AddDays(1) }).Play(
            life =>
            {
                life.LiveThrough(VeteranLevel + 2);
                life.Visit("Ranks");
                holdings = $"{Holdings.Now}";
            },
            () =>
            {
                if (isNew)
                    GamePlayer.GivePast(VeteranLevel);
                isNew = false;
            },
            CloudState.Well);
        return (game, holdings);
    }

    private const int VeteranLevel = 45;

    private static SavedGame Spoil(SavedGame game, string damage, Func<string, bool> isChosen) =>
        game with { Files = game.Files.ToDictionary(static file => file.Key, file => isChosen(file.Key) ? s_damages[damage](file.Value) : file.Value) };

    private static void LookAround(PlayerLife life)
    {
        foreach (string button in Screen.Buttons.Where(static button => button.Name is not ("Play" or "Home")).Select(static button => button.Name).ToArray())
            life.Visit(button);
        life.PlayLevel();
        Assert.True(life.Faults.Count == 0, string.Join("\n", life.Faults.Select(f => f[(f.IndexOf(": ") + 2)..]).Distinct()));
    }

    private static byte[] Replace(byte[] content, Regex what, string with) => Encoding.UTF8.GetBytes(what.Replace(Encoding.UTF8.GetString(content), with));

    /// <summary>A whole number that is a value, also within a text that holds JSON.</summary>
    [GeneratedRegex("""(?<=":\s*\\*"?)-?\d+(?=\\*"|\s*[,}])""")]
    private static partial Regex Number();

    [GeneratedRegex("""(?<=[^\\]":\s*)("([^"\\]|\\.)*"|-?\d+|true|false)""")]
    private static partial Regex Value();
}
