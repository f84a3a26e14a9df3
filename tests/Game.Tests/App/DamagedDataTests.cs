using System.Text;
using System.Text.RegularExpressions;
using Tallbrook.Framework.Core;
using Tallbrook.Player;

namespace Tallbrook.Game.Tests.App;

/// <summary>The files of a real data folder are spoilt. The game must start, be playable, lose no more than they held, and say so once.</summary>
public sealed partial class DamagedDataTests
{
    private const int VeteranLevel = 45;

    private static readonly Dictionary<string, Func<byte[], byte[]>> s_damages = new()
    {
        ["truncated"] = static content => content[..(content.Length / 2)],
        ["emptied"] = static _ => [],
        ["rubbish"] = static _ => [.. Enumerable.Range(0, 500).Select(static i => (byte)((i * i * 31) + 200))],
        ["negative"] = static content => Replace(content, Number(), "-7"),
        ["huge"] = static content => Replace(content, Number(), "2147483647"),
        ["large"] = static content => Replace(content, Number(), "99999999"),
        ["without its level"] = static content => Replace(content, Level(), ""),
        ["texts"] = static content => Replace(content, Value(), "\"null\""),
    };

    private static readonly Lazy<(SavedGame Game, string Holdings)> s_veteran = new(PlayForAWhile);

    private static string Possessions => $"level {Variable.GetValue("Int_CurrentLevel", 0)}, {Holdings.Now}";

    private static string PreviousSave => SavedGame.MainFile + ".previous";

    [Theory]
    [InlineData("truncated")]
    [InlineData("emptied")]
    [InlineData("rubbish")]
    [InlineData("without its level")]
    public void The_player_keeps_all_he_has_when_every_file_but_the_save_before_the_last_is(string damage) =>
        Assert.Equal(s_veteran.Value.Holdings, Play(damage, static path => path != PreviousSave));

    [Theory]
    [InlineData("negative")]
    [InlineData("large")]
    [InlineData("huge")]
    [InlineData("texts")]
    public void The_game_can_be_played_when_the_values_in_every_file_are(string damage) => Play(damage, static _ => true);

    private static (SavedGame, string) PlayForAWhile()
    {
        string holdings = "";
        SavedGame game = (SavedGame.None with { Date = SavedGame.None.Date.AddDays(1) }).Play(
            life =>
            {
                life.ComeHome();
                Assert.Empty(LookAround(life));
                holdings = Possessions;
            },
            static () => GamePlayer.GivePast(VeteranLevel),
            CloudState.Well);
        // Which save came before the last depends on the speed of the disk.
        game.Files[PreviousSave] = game.Files[SavedGame.MainFile];
        return (game, holdings);
    }

    /// <returns>What the player has at the start.</returns>
    private static string Play(string damage, Func<string, bool> isSpoilt)
    {
        SavedGame sound = s_veteran.Value.Game;
        SavedGame spoilt = sound with { Files = sound.Files.ToDictionary(static file => file.Key, file => isSpoilt(file.Key) ? s_damages[damage](file.Value) : file.Value) };
        string holdings = "";
        spoilt.Play(
            life =>
            {
                holdings = Possessions;
                Assert.Distinct(LookAround(life));
            },
            cloud: CloudState.Well);
        return holdings;
    }

    /// <summary>Presses every button of the home screen, and plays a level.</summary>
    /// <returns>The warnings and errors of the log.</returns>
    private static List<string> LookAround(PlayerLife life)
    {
        List<string> logged = [];
        life.IsExpected = line =>
        {
            logged.Add(line);
            return true;
        };
        life.ComeHome();
        foreach (string button in Screen.Buttons.Select(static button => button.Name).Except(["Play", "Home"]).ToArray())
            life.Visit(button);
        life.PlayLevel();
        Assert.True(life.Faults.Count == 0, string.Join('\n', life.Faults));
        return logged;
    }

    private static byte[] Replace(byte[] content, Regex what, string with) => Encoding.UTF8.GetBytes(what.Replace(Encoding.UTF8.GetString(content), with));

    /// <summary>A whole number that is a value, also within a text that holds JSON. The level is spared, or no event would be on.</summary>
    [GeneratedRegex("""(?<=(?<!Int_CurrentLevel|Int_MaxReachedLevel)":\s*\\*"?)-?\d+(?=\\*"|\s*[,}])""")]
    private static partial Regex Number();

    [GeneratedRegex("\"Int_CurrentLevel\":\"\\d+\",?")]
    private static partial Regex Level();

    [GeneratedRegex("""(?<=[^\\](?<!Int_CurrentLevel|Int_MaxReachedLevel)":\s*)("([^"\\]|\\.)*"|-?\d+|true|false)""")]
    private static partial Regex Value();
}
