/*
 * Tests the player's profile and the calls behind it, from names and progression to caches, remote
 * values and the raw arguments sent. Most tests start a CloudGame, act through Profiles or one of
 * the API classes and wait with Await, which steps frames until the answer is there. Several
 * restart the game on the same folder, offline or with the clock moved, to see what the device has
 * kept. Faults are ordered from the local cloud before the call that should meet them. The last
 * two tests cover the reading of records and the rules for names, which need no calls to the
 * cloud.
 */
using Tallbrook.App;
using Tallbrook.Engine.Platform;
using Tallbrook.Engine.Scene;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;
using Tallbrook.LocalServices;
using Tallbrook.Platform;
using Tallbrook.Social;

namespace Tallbrook.Game.Tests.Social;

public sealed class ProfileTests
{
    /// <summary>
    /// Split at single spaces, so each word is a name of its own that must be refused. Some hide
    /// the refused part inside a longer word, and one has a digit in place of a letter.
    /// </summary>
    private const string Refused = "Mybastard shit bigphuck adickhead sh1t arsewipes";

    /// <summary>Common first names, places and words, among them many in which a refused word seems to hide.</summary>
    private const string Harmless = """
        Aaliyah Abdul Adam Agnes Aisha Akira Akshita Alejandra Alexander Alfonso Alice Amelia Amir Ana Analise Anastasia Anders Andrea Angus Anna Antonio Anya Arjun Arthur
        Astrid Beatrice Benazir Benedict Benjamin Bernadette Bianca Birgit Bjorn Bob Boris Brigitte Camilla Carlos Cassandra Catherine Charlotte Chloe Christopher Clarissa
        Claude Connor Constance Cornelius Craig Cristina Cyrus Daisuke Daniel David Deborah Deepika Diana Dick Diego Dikshita Dmitri Dolores Dominic Dorothea Duncan Edith
        Eduardo Elizabeth Emily Emma Enrique Erik Esperanza Ethan Eugene Evelyn Fabio Faith Fanny Fatima Felix Fernanda Finnegan Florence Francesca Frederick Gabriel Gareth
        Gaylord George Gertrude Giovanni Giuseppe Gordon Grace Gretchen Guillermo Gunther Gustav Hamish Hannah Harry Harshit Hassan Heidi Henrietta Hiroshi Hitoshi Hugo Ibrahim
        Ignacio Ingrid Isabella Ishita Ivan Jack Jacqueline James Jasmine Javier Jennifer Jessica Jiang Joaquin Johannes Jonathan Joseph Juanita Julius Justin Kamala Karthik
        Katarina Kenji Kerstin Kevin Khadija Kinoshita Klaus Konstantin Kristof Kumar Kunal Lakshmi Lars Laszlo Leonardo Liam Lorenzo Lucinda Ludwig Luis Magnus Mahmoud Malcolm
        Manuel Marcus Margaret Maria Matsushita Matthias Maximilian Megan Mehmet Michael Miguel Mohammed Monica Nadia Naoko Natasha Nathan Nazir Nicholas Nicole Nigel Nikita
        Noah Nobuko Nora Octavia Olga Oliver Olivia Omar Oscar Pablo Padma Patrick Peggy Penelope Percy Peter Philippa Pornthip Priscilla Priya Quentin Rachel Rajesh Rakshit
        Ramon Randy Raphael Rashid Rebecca Regina Ricardo Richard Robert Rodrigo Roger Rosamund Rupert Ruth Salvatore Samantha Sanjay Satoshi Savannah Scott Sebastian Sergei
        Shannon Sharifa Shitij Sigrid Siriporn Siobhan Sofia Stanislav Stefan Susan Suzanne Svetlana Sylvia Takeshita Tatiana Theodore Thomas Titus Tobias Tomoko Tristan Ulrich
        Umberto Ursula Valentina Vasquez Veronica Victoria Vikram Vincent Virginia Vladimir Wanda Wei Wilhelm William Willy Winifred Xavier Yamashita Yasmin Yoshito Yusuf Zainab Zoltan
        Amsterdam Assisi Athens Atwater Baghdad Bangkok Barcelona Beijing Berlin Birmingham Bournemouth Brussels Bucharest Budapest Cambridge Canberra Cairo Casablanca Chicago
        Clitheroe Cockermouth Copenhagen Cumbria Damascus Dijon Dublin Dundee Edinburgh Essex Frankfurt Fukuoka Fukushima Glasgow Hamburg Helsinki Istanbul Jakarta Jerusalem
        Johannesburg Karachi Kathmandu Kinshasa Kolkata Lagos Lightwater Lisbon London Madrid Manchester Marrakesh Massachusetts Melbourne Middlesex Mississippi Montreal Moscow
        Mumbai Munich Nairobi Nigeria Niigata Oslo Paris Penistone Philadelphia Phuket Prague Rotterdam Scunthorpe Seoul Shanghai Singapore Stockholm Sussex Sydney Tehran
        Toppenish Toronto Tijuana Uttoxeter Vancouver Venice Vienna Warsaw Wellington Winnipeg Yokohama Zurich
        analyst assassin bass bucket button canal circumstance class cockatoo cocktail cucumber document dragon duchess grape hello mishap peacock pizza psst puss pussycat raccoon
        saltwater scrapbook shiitake shuttle snigger sussed swanky therapist title trapeze tycoon wristwatch
        """;

    [Fact]
    public void The_player_has_a_name_at_once_and_a_cloud_that_wakes_late_learns_it()
    {
        using CloudGame game = new(cloud => cloud.IsSilent = true);
        // The cloud does not answer yet, so this name has to come from the device.
        string name = game.Await(UsernameController.Instance.GetUsernameAsync());
        Assert.Contains(name, UserNameGenerator.Database.Usernames);

        // The work queue has given up the check by the time it fails.
        game.Pass(40);
        // Each of the three calls fails once after the cloud wakes, so the name arrives only if
        // all of them are tried again. The faults are lined up before the silence ends, so the
        // first answers already carry them.
        game.Cloud.Next("check_dependencies", CloudFault.Fail);
        game.Cloud.Next("sign_in", CloudFault.Fail);
        game.Cloud.Next(ProfileAPI.UPDATE_USERNAME_AND_PICTURE, CloudFault.Cancel);
        game.Cloud.IsSilent = false;
        game.Pass(10);
        Assert.Equal((name, CloudGame.UserId), (Profiles.CurrentProfile.Username, Profiles.CurrentProfile.UserId));
        // Asks the cloud, where the check before it looks at the device's own copy.
        Assert.Equal(name, game.Await(ProfileAPI.GetProfileAsync(CloudGame.UserId!)).Value!.Username);
        // The 40 seconds above outlast the limit of 30 after which the queue gives up its work,
        // and that has to be logged as an error.
        Assert.Contains(game.TakeErrors(), error => error.Message.Contains("is not ready after timeout (30): create_username"));
    }

    [Fact]
    public void Name_picture_and_progression_survive_a_restart_on_both_sides()
    {
        using CloudGame game = new CloudGame().SignedIn();
        string uid = CloudGame.UserId!;
        game.Await(Profiles.UpdateUsernameAsync("First"));
        game.Await(Profiles.UpdateUsernameAndPictureAsync("Second", "3"));
        // Refused because it starts with "player", so "Second" has to remain on both sides.
        game.Await(Profiles.UpdateUsernameAsync("player one"));
        game.Await(Profiles.SetProgressionAsync(new UserProgression(17, 2)));

        // Offline, the values can only come from the device.
        game.Restart(cloud => cloud.IsOffline = true);
        Assert.Equal(("Second", "3", 17), (Profiles.CurrentProfile.Username, Profiles.CurrentProfile.Picture, Profiles.LocalProgression.Level));
        game.Restart();
        // Now the cloud's own record is read, which shows that the same user signed in again and
        // that his data had reached it.
        UserProfile stored = game.SignedIn().Await(ProfileAPI.GetProfileAsync(uid)).Value!;
        Assert.Equal((uid, "Second", "3", 17, "GB"), (CloudGame.UserId, stored.Username, stored.Picture, stored.Progression!.Level, stored.Country));
    }

    [Fact]
    public void A_name_saved_in_the_profile_reaches_the_table_of_names()
    {
        using CloudGame game = new CloudGame().SignedIn();
        // The popup gets a small scene of its own with the shared states, which are added before
        // the popup is.
        Transform home = new SceneObject("Home").Transform;
        SharedScene.AddStates(home);
        EditProfilePopup popup = EditProfilePopup.Add(home);
        popup.EnterPopup();
        game.Pass(1);
        // The spaces around the name must be gone by the time it is stored.
        popup.InitializeName("  Wren ");
        popup.ActionButton!.Clicked.Invoke();
        game.Pass(1);
        Assert.Equal("Wren", game.Await(new UserNamesTableController().Get(CloudGame.UserId).ToPromise())?.UserName);
    }

    [Fact]
    public void Only_the_same_call_within_its_lifetime_is_answered_from_the_cache()
    {
        using CloudGame game = new CloudGame().SignedIn();
        // A new name is sent once, and its repetition is answered from the cache. Ten seconds
        // later the entry has expired, so "owl" is sent again.
        Assert.Equal(1, Sent("otter"));
        Assert.Equal(0, Sent("otter"));
        Assert.Equal(1, Sent("owl"));
        game.Pass(10);
        Assert.Equal(1, Sent("owl"));
        // With the clock set back a day the entry still answers. It must nevertheless expire
        // within the next ten seconds, not a day later when the clock has caught up.
        game.Restart(hoursLater: -24);
        Assert.Equal(0, Sent("owl"));
        game.Pass(10);
        Assert.Equal(1, Sent("owl"));

        // Returns how many searches reached the cloud. Counting by name leaves out other calls
        // that the game makes in the same frames.
        int Sent(string name)
        {
            game.Calls.Clear();
            Assert.Contains(name, Assert.Single(game.Await(Teams.FindTeamsAsync(name))!).Name!, StringComparison.OrdinalIgnoreCase);
            return game.Calls.Count(call => call.Name == TeamsAPI.FIND_TEAMS);
        }
    }

    /// <summary>
    /// The expected arguments are compared as exact text, so the order of the fields counts too. An
    /// empty user name is left out and the time of the progression is not sent, whereas a new
    /// team's missing name and picture go out as null.
    /// </summary>
    [Fact]
    public void Calls_reach_the_backend_with_their_arguments()
    {
        using CloudGame game = new CloudGame().SignedIn();
        (Func<Promise> Call, string Arguments)[] table =
        [
            (() => ProfileAPI.UpdateUsernameAndPictureAsync("", "2"), """{"picture":"2","route":"update_username_and_picture"}"""),
            (() => ProfileAPI.GetSelfProfileAsync(), "{}"),
            (() => ProfileAPI.SetProgressionAsync(new UserProgression(3, 4) { LastUpdated = 5 }), """{"progression":{"level":3,"captain":4},"route":"set_progression"}"""),
            (() => TeamsAPI.GetSelfTeamAsync(true, 12), """{"timeline":{"start_after_timestamp":12},"route":"get_self_team"}"""),
            (() => TeamsAPI.SetTeamMemberRoleAsync("u", TeamMemberRole.Admin), """{"member_id":"u","role":"Admin","route":"set_team_member_role"}"""),
            (() => TeamsAPI.CreateTeamAsync(new TeamCreationData()),
                """{"creation_data":{"name":null,"description":"","picture":null,"privacy":"public","min_level":0},"route":"create_team"}"""),
            (() => LeaderboardAPI.GetAllLeaderboardsAsync(7, "DE"), """{"last_known_timestamp":7,"country":"DE","route":"get_all_leaderboards"}"""),
        ];
        foreach ((Func<Promise> call, string arguments) in table)
        {
            // The table holds functions, so each call starts only in its turn and is the last one
            // recorded when the check reads it.
            game.Await(call());
            Assert.Equal((CloudGame.UserId, arguments), (game.Calls[^1].UserId, game.Calls[^1].Arguments));
        }
    }

    [Fact]
    public void Tokens_stay_out_of_the_log_and_the_id_token_out_of_all_files()
    {
        using CloudGame game = new();
        ((HeadlessPlatform)game.Host.Platform).InstallerName = "com.google.android.packageinstaller";
        game.SignedIn();
        // The device token is stored first and given a second to reach the profile. The refresh
        // then brings it back in an answer, which is what might put it in the log.
        Config.Set(FirebaseMessagingWrapper.GetTokenKey(), "device");
        game.Pass(1);
        game.Await(Profiles.RefreshSelfProfileAsync());
        (string push, string id) = (Assert.Single(Profiles.CurrentProfile.DeviceTokens!).Token!, Profiles.Auth.IdToken!);
        // Ends the host before the files are read, so what it writes on closing is searched as
        // well.
        game.Host.Dispose();

        // Proves that an answer with tokens was logged at all. Without it the next check could
        // pass on a log that never came near one.
        Assert.Contains(game.Log, entry => entry.Message.Contains("device_tokens"));
        Assert.DoesNotContain(game.Log, entry => entry.Message.Contains(push) || entry.Message.Contains(id));
        Assert.All(Directory.GetFiles(game.Folder, "*", SearchOption.AllDirectories), file => Assert.DoesNotContain(id, File.ReadAllText(file)));
        game.TakeErrors();
    }

    [Fact]
    public void Remote_values_count_until_they_are_withdrawn_and_still_do_offline_along_with_the_last_leaderboard()
    {
        using CloudGame game = new(cloud => Serve(cloud, """{ "greeting": " hello ", "rules": { "a": 1 }, "unset": null, "AdminModeEnabled": true, "Int_Gold": 7 }"""));
        // Waits for the leaderboard as well, because the offline start below expects to find it
        // stored.
        game.SignedIn().PassUntil(() => Leaderboards.Snapshot is not null);
        // A text is trimmed, an object comes back as compact JSON, and a null counts as no value
        // at all.
        Assert.Equal(("hello", """{"a":1}""", false), (Config.Get<string>("greeting"), Config.Get<string>("rules"), Config.Exists("unset")));
        // Remote values do not reach these two: admin mode stays off and the gold stays at 300,
        // not 7.
        Assert.Equal((false, 300), (MessagingClient.AdminModeEnabled, Variable.GetValue("Int_Gold", 0)));
        // The file may be older than the game.
        Assert.True(Config.Get("daily_reward_enabled", false));

        // From here on the last values and the last leaderboard have to come from the device.
        game.Restart(cloud => cloud.IsOffline = true);
        game.Pass(1);
        Assert.Equal("hello", Config.Get<string>("greeting"));
        Assert.Equal((131, 31), (Leaderboards.Snapshot!.Users!.Length, Leaderboards.Snapshot.UsersLocal!.Length));
        Assert.Contains("Failed to check and fix Firebase dependencies", Assert.Single(game.TakeErrors()).Message);

        // Withdraws the two values in different ways: "greeting" is set to null and "rules" is
        // left out.
        game.Restart(cloud => Serve(cloud, """{ "greeting": null }"""));
        // PassUntil asserts the condition itself when it stops, so no check has to follow.
        game.PassUntil(() => !Config.Exists("greeting") && !Config.Exists("rules"));

        // Called while the game is being prepared, so the file is in place before the first fetch.
        static void Serve(LocalCloud cloud, string values) => File.WriteAllText(Path.Combine(cloud.Folder, "remote_config.json"), values);
    }

    [Fact]
    public void Rubbish_in_an_answer_or_a_cache_is_one_line_in_the_log_and_costs_the_player_nothing()
    {
        using CloudGame game = new CloudGame().SignedIn();
        game.Await(Profiles.UpdateUsernameAsync("Mine"));
        // The next answer to this call will be unreadable. The progression must still count on the
        // device, and Single allows one error for it and no more.
        game.Cloud.Next(ProfileAPI.SET_PROGRESSION, CloudFault.Rubbish);
        game.Await(Profiles.SetProgressionAsync(new UserProgression(9, 0)));
        Assert.Contains("Failed to deserialize response for set_progression", Assert.Single(game.TakeErrors()).Message);

        game.Restart();
        SocialLayerCache cache = new(Profiles.CONTEXT);
        // Breaks the stored profile directly. The restart that follows makes the game read it, and
        // signing in must bring back both name and level.
        cache.SetRaw(Profiles.KEY_CURRENT_PROFILE, "[rubbish");
        game.Restart();
        game.SignedIn();
        Assert.Equal(("Mine", 9), (Profiles.CurrentProfile.Username, Profiles.LocalProgression.Level));
    }

    /// <summary>
    /// Strings stay strings: "$type" is an ordinary key, and a date below it is not converted.
    /// Names of fields are matched by case, so "Rank":9 does not replace "rank":3. Privacy accepts
    /// its name in any case but refuses the number "1", which an enum parser would otherwise take.
    /// </summary>
    [Fact]
    public void Records_are_read_as_plain_data()
    {
        UserProfile profile = Read<UserProfile>("""{"username":"Bob","extras":{"$type":"2020-01-01T00:00:00Z"}}""");
        Assert.Equal(("Bob", "2020-01-01T00:00:00Z"), (profile.Username, (string?)profile.Extras!["$type"]));
        Assert.Equal(3, Read<LeaderboardsSnapshot>("""{"users":[{"rank":3,"Rank":9}]}""").Users![0].ServerRank);
        Assert.Equal(TeamPrivacy.Private, Read<Team>("""{"privacy":"PRIVATE"}""").Privacy);
        Assert.Throws<ArgumentException>(() => Read<Team>("""{"privacy":"1"}""").Privacy);

        // Wraps the JSON as the body of a successful answer, so it is read the way a real answer
        // is.
        static T Read<T>(string json) => new FunctionResponse<T>(new FunctionResponse(true, null, null, null, json)).Value!;
    }

    /// <summary>
    /// Spaces do not count towards the length: "a b" is too short with two letters, and "the player
    /// of sixte" passes with 16. "seventeen-letters" has 17 characters and also a hyphen, but is
    /// refused for its length, as that rule comes first. "player" is refused at the start in any
    /// case but allowed further in. The harmless words are split at any white space, line breaks
    /// included, and tried as written and in lower case.
    /// </summary>
    [Fact]
    public void Names_are_refused_for_the_first_rule_that_they_break_and_the_games_own_break_none()
    {
        using CloudGame game = new();
        (string Name, string Message)[] table =
        [
            ("", "User name should not\nbe empty."),
            ("a b", "Type at least 3 characters."),
            ("seventeen-letters", "User name must be\nless than 16 characters."),
            ("Zoë", "User name should not\ncontain special characters."),
            .. Refused.Split(' ').Select(name => (name, "Name is invalid!")),
            ("PLAYER 1", "Name cannot start with\n\"player\"."),
            ("the player of sixte", ""),
            .. UserNameGenerator.Database.Usernames.Concat(Harmless.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)).SelectMany(name => ((string, string)[])[(name, ""), (name.ToLowerInvariant(), "")]),
        ];
        // All goes through the whole table and reports every row that fails, not just the first.
        // An empty message stands for an accepted name.
        Assert.All(table, row => Assert.Equal(row.Message, UserNameValidator.Validate(row.Name, ValidationSettings.UserName).Message));
    }
}
