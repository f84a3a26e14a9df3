/*
 * Keeps the stored opponents, decides whom the player attacks next, and settles each attack.
 * LoadOpponents restores the list, drops successful attackers who are too old, and gives new ids
 * to those whom a tutorial left behind. GetSelectedOpponent turns the saved selection into a
 * stored opponent, the certain-fail preset or an invented one. The handler of
 * BuildingAttackedEvent then takes the price, banks the loot, and removes or updates the target.
 * Some of those attacked enter a second list, from which Create takes the names for attacks on the
 * player.
 */
using System.Diagnostics.CodeAnalysis;
using System.Text.Json;
using JetBrains.Annotations;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;
using Tallbrook.Meta.Events;
using Tallbrook.Social;

namespace Tallbrook.Meta;

/// <summary>Somebody whom the player attacked, and who will strike back.</summary>
public record struct RecurringAttackerData(string Username, string CityName);

public sealed partial class AttackDataManager
{
    public const string RandomOpponentId = "random";
    public const string CertainFailOpponentId = "cf_preset";

    private const string OpponentsKey = "attack_opponent_data";
    private const string RecurringKey = "attack_recurring_attacker_data";
    private const string SelectionKey = "attack_selected_opponent_id";
    private const string CertainFailUsedKey = "certain_fail_opponent_used";
    private const int RevengeDays = 15;
    private const int IdLength = 6;

    /// <summary>
    /// The key is the opponent's own Id, so a change of Id means removing the old entry. It holds
    /// two groups, told apart by IsAttackSuccess: attackers who succeeded are targets for revenge,
    /// and those who failed can be claimed.
    /// </summary>
    private readonly OrderedDictionary<string, OpponentData> m_activeOpponents = [];
    /// <summary>
    /// Not checked for duplicates: the same name can stand here more than once, and each entry is
    /// used up by one attack.
    /// </summary>
    private readonly List<RecurringAttackerData> m_recurringAttackers = [];

    [Designer]
    private float m_randomAttackSaveChance = 0.2f;

    [Designer]
    private float m_revengeAttackSaveChance = 0.35f;

    /// <summary>
    /// Reads as RandomOpponentId when nothing is saved, and null or empty text is stored as that
    /// same id. Setting it changes only the config; SelectOpponent also sends the event.
    /// </summary>
    [AllowNull]
    public static string SelectedOpponentId
    {
        get => Config.Get<string>(SelectionKey) ?? RandomOpponentId;
        set => Config.Set(SelectionKey, string.IsNullOrEmpty(value) ? RandomOpponentId : value);
    }

    public static bool IsSelectedOpponent(string id) => SelectedOpponentId == id;

    public static void SelectOpponent(string id)
    {
        SelectedOpponentId = id;
        EventManager.Global.SendEvent(new OpponentSelectionChangedEvent(id));
    }

    /// <summary>The player's first opponent outside the tutorials, who teaches him what shields do.</summary>
    public static bool TryGetCertainFailOpponent(out OpponentData data)
    {
        data = default;
        if (IMetaTutorials.IsAnyActive)
            return false;
        if (Config.Get<bool>(CertainFailUsedKey))
        {
            Log.Message("Certain Fail Opponent is already used");
            return false;
        }

        if (!EngineHost.Current.Assets.TryGet("attacks/CertainFailOpponent", out TutorialTargetData? preset))
        {
            Log.Message("Certain Fail Opponent data is not found");
            return false;
        }

        // The name is drawn anew on each call, so a caller that needs the same person throughout
        // has to keep the record. The preset is offered until SetCertainFailOpponentUsed is
        // called.
        data = preset.Opponent with { UserName = GenerateOpponentName() };
        return true;
    }

    public static void SetCertainFailOpponentUsed()
    {
        Config.Set(CertainFailUsedKey, true);
        GlobalSave.SaveToDisk();
    }

    /// <summary>The latest attack comes first.</summary>
    public IReadOnlyDictionary<string, OpponentData> GetActiveOpponents() => m_activeOpponents;

    [PublicAPI]
    public int GetActiveOpponentCount() => m_activeOpponents.Count;

    /// <summary>An empty record for an unknown id.</summary>
    public OpponentData GetOpponentData(string id) => m_activeOpponents.GetValueOrDefault(id);

    /// <summary>
    /// With five stored opponents of whom two succeeded, three are claimable.
    /// </summary>
    public int GetClaimableCount() => m_activeOpponents.Count - GetRevengeTargetCount();

    public int GetRevengeTargetCount() => m_activeOpponents.Values.Count(opponent => opponent.IsAttackSuccess);

    /// <summary>
    /// A new dictionary, so adding to it or removing from it leaves the stored list alone.
    /// GetActiveOpponents hands out the live list instead.
    /// </summary>
    public Dictionary<string, OpponentData> GetAttackableOpponents() => m_activeOpponents.Where(pair => pair.Value.IsAttackSuccess).ToDictionary();

    public bool IsRevengeAvailable() => GetRevengeTargetCount() > 0;

    /// <summary>
    /// RandomOpponentId leads to the empty record, whose IsAttackSuccess is false; GenerateId keeps
    /// that id from being given to anybody.
    /// </summary>
    public bool IsRevengeSelected() => GetOpponentData(SelectedOpponentId).IsAttackSuccess;

    /// <summary>Whom the next attack hits. Without a selection, every call makes up somebody else.</summary>
    public OpponentData GetSelectedOpponent()
    {
        // Three sources in turn: the stored selection, then the certain-fail preset while it is
        // unused, then a new opponent from Create. The last two aren't added to the list.
        if (!m_activeOpponents.TryGetValue(SelectedOpponentId, out OpponentData opponent))
        {
            if (!TryGetCertainFailOpponent(out opponent))
                return Create(noShield: false, attackSuccess: true, isForPlayer: true);
            Log.Message("Certain Fail Opponent is not used, returning it");
        }
        else if (TryTutorialGetCityData(isForPlayer: true) is { CityData.Length: > 0 } taught)
        {
            // A tutorial lends the stored opponent its id and town, while he keeps his name,
            // shields and date. The old key has to go first, or he would be listed twice. The
            // selection moves to the new id before the save, so one disk write holds both.
            m_activeOpponents.Remove(SelectedOpponentId);
            opponent = opponent with { Id = taught.Id, CityName = taught.CityName, CityData = taught.CityData };
            SelectedOpponentId = opponent.Id;
            SaveReceivedAttackData(opponent);
        }

        return opponent;
    }

    /// <param name="isForPlayer">The player attacks him, not he the player.</param>
    public OpponentData Create(bool noShield, bool attackSuccess, bool isForPlayer)
    {
        int shields = noShield ? 0 : Tables.GetShieldCount();
        // For an attack on the player this is the empty record, so id and town are made up below.
        OpponentData taught = TryTutorialGetCityData(isForPlayer);
        // GetRecurringAttacker uses up an entry, so isForPlayer is tested first: an attack by the
        // player mustn't cost one.
        if (isForPlayer || !GetRecurringAttacker(out RecurringAttackerData who))
        {
            who = new(GenerateOpponentName(), string.IsNullOrEmpty(taught.CityName) ? AttackManager.GetRandomAttackableCity().Name : taught.CityName);
        }

        // Only builds the record. He enters the list once SaveReceivedAttackData is called with
        // him.
        return new OpponentData
        {
            Id = string.IsNullOrEmpty(taught.Id) ? GenerateId() : taught.Id,
            UserName = who.Username,
            CityName = who.CityName,
            ShieldCount = shields,
            IsAttackSuccess = attackSuccess,
            CreationDateMs = TimeUtility.UnixMilliseconds,
            CityData = taught.CityData,
        };
    }

    /// <summary>One that no stored opponent has.</summary>
    public string GenerateId()
    {
        string id;
        // Draws again if the id is taken or spells "random", which has six characters like any id
        // here and would read as no selection.
        do
            id = RandomString.GenerateAlphaNumeric(IdLength);
        while (m_activeOpponents.ContainsKey(id) || id == RandomOpponentId);
        return id;
    }

    public void SaveReceivedAttackData(OpponentData data)
    {
        // A known id is updated in place and keeps its position; a new one goes to the front.
        if (m_activeOpponents.ContainsKey(data.Id))
            m_activeOpponents[data.Id] = data;
        else
            m_activeOpponents.Insert(0, data.Id, data);
        SaveOpponents();
    }

    /// <summary>Called right before the reward's grant, both reach the disk together.</summary>
    public void OnDefenseRewardClaimed(string opponentId) => Forget(opponentId);

    /// <summary>
    /// Writes the disk itself, whereas OnDefenseRewardClaimed leaves that to its caller.
    /// </summary>
    public void RemoveOpponent(string opponentId)
    {
        Forget(opponentId);
        GlobalSave.SaveToDisk();
    }

    [PublicAPI]
    public void SetActiveOpponents(IReadOnlyDictionary<string, TutorialTargetData> targets)
    {
        // Cleared in memory only. AddToActiveOpponents saves the outcome, even if there are no
        // targets.
        m_activeOpponents.Clear();
        AddToActiveOpponents(targets);
    }

    public void AddToActiveOpponents(IReadOnlyDictionary<string, TutorialTargetData> targets)
    {
        // TryAdd leaves a stored opponent of the same id as he is. New ones go to the end, behind
        // those already there.
        foreach (TutorialTargetData target in targets.Values)
            m_activeOpponents.TryAdd(target.Opponent.Id, target.Opponent);
        SaveOpponents();
    }

    /// <param name="isRandom">He was a stranger to the player, not the target of a revenge.</param>
    public void TryAddRecurringAttacker(string username, string cityName, bool isRandom, string opponentId)
    {
        // Opponents under these fixed ids come from presets and are kept off the list.
        if (opponentId is CertainFailOpponentId or MetaTutorialManager.RevengeOpponentId or MetaTutorialManager.MultiplierOpponentId)
            return;
        float chance = isRandom ? m_randomAttackSaveChance : m_revengeAttackSaveChance;
        float draw = RandomCache.Next();
        Log.Message($"Try Add Recurring Attacker| Username: {username}, City Name: {cityName}, Chance: {chance}, Random Value: {draw}, Is Random: {isRandom}");
        // With the default of 0.2 for strangers, a draw of 0.15 puts him on the list and one of
        // 0.3 doesn't. For the target of a revenge the default is 0.35, and both draws would.
        if (draw > chance)
            return;
        m_recurringAttackers.Add(new RecurringAttackerData(username, cityName));
        Save(RecurringKey, m_recurringAttackers);
    }

    /// <summary>Takes him off the list.</summary>
    public bool GetRecurringAttacker(out RecurringAttackerData data)
    {
        data = default;
        if (m_recurringAttackers.Count == 0)
        {
            Log.Message("No Recurring Attacker");
            return false;
        }

        int index = RandomCache.Next(0, m_recurringAttackers.Count);
        data = m_recurringAttackers[index];
        // Removed and saved before he is used, so that a restart can't bring the same entry back.
        m_recurringAttackers.RemoveAt(index);
        Save(RecurringKey, m_recurringAttackers);
        Log.Message($"Get Recurring Attacker| Username: {data.Username}, City Name: {data.CityName}");
        return true;
    }

    public void OnEventReceived(ref BuildingAttackedEvent evt)
    {
        // An attack empties the whole meter, or costs as many counted attacks as its multiplier.
        // With 2 attacks left and a multiplier of 3 the count ends at 0, not at -1.
        if (AttackProgressModeEnabled)
            AttackProgressUnclamped = 0;
        else
            UserInventory.Default.AttackCount = Math.Max(UserInventory.Default.AttackCount - evt.Multiplier, 0);
        // The loot reaches the disk together with its price, long before the bomb lands.
        if (evt.Loot is { } loot)
            AddRewards(loot.Rewards, loot.CategoryType, ignoreMultiplier: !evt.WasAttackSuccess);

        // A target without an id is treated as random. That id isn't on the list, so he takes the
        // stranger's branch.
        string id = evt.OpponentData.Id ?? RandomOpponentId;
        // A target who isn't stored may become a recurring attacker whether or not the hit
        // succeeded. A stored one may only after a success, which also removes him; if he blocked,
        // he stays with one shield fewer.
        if (!m_activeOpponents.TryGetValue(id, out OpponentData stored))
        {
            TryAddRecurringAttacker(evt.OpponentData.UserName, evt.OpponentData.CityName, isRandom: true, id);
        }
        else if (evt.WasAttackSuccess)
        {
            TryAddRecurringAttacker(stored.UserName, stored.CityName, isRandom: false, id);
            SelectedOpponentId = null;
            RemoveOpponent(id);
        }
        else
        {
            // Buildings beyond the rewards are shielded too, so even an opponent without shields can block.
            stored.ShieldCount = Math.Max(stored.ShieldCount - 1, 0);
            // Keeps the town as this attack left it. Without town data in the event, the earlier
            // text stays.
            stored.CityData = evt.CityData is null ? stored.CityData : JsonSerializer.Serialize(evt.CityData);
            SaveReceivedAttackData(stored);
        }
    }

    /// <summary>Never the player's own name.</summary>
    private static string GenerateOpponentName()
    {
        string name;
        do
            name = UserNameGenerator.GenerateUserName();
        while (name == Profiles.CurrentProfile.Username);
        return name;
    }

    /// <summary>An empty record unless a tutorial chooses the player's target.</summary>
    private static OpponentData TryTutorialGetCityData(bool isForPlayer) =>
        isForPlayer && IMetaTutorials.Current is { IsTutorialActive: true } tutorials
        && tutorials.TryGetTutorialData(tutorials.GetTutorialOpponentId(), out TutorialTargetData? target) ? target.Opponent : default;

    private void LoadOpponents()
    {
        OrderedDictionary<string, OpponentData> saved = Read<OrderedDictionary<string, OpponentData>>(OpponentsKey) ?? [];
        long now = TimeUtility.UnixMilliseconds;
        foreach ((string id, OpponentData opponent) in saved)
        {
            // A date that lies ahead was noted while the clock was wrong. Until then he wouldn't grow old.
            long date = Math.Min(opponent.CreationDateMs, now);
            // Attackers who failed stay however old they are. Those who succeeded last less than
            // 15 days: after 14 days he is kept, after exactly 15 he is gone.
            if (!opponent.IsAttackSuccess || now - date < RevengeDays * TimeSpan.MillisecondsPerDay)
                m_activeOpponents[id] = opponent with { CreationDateMs = date };
        }

        // The selected opponent may just have grown too old, so the selection falls back to
        // random.
        if (!m_activeOpponents.ContainsKey(SelectedOpponentId))
            SelectedOpponentId = null;
        // Compares the records by content and order, so a dropped opponent or a corrected date
        // leads to a save, and an unchanged list costs no disk write.
        if (!m_activeOpponents.Values.SequenceEqual(saved.Values))
            SaveOpponents();
        // Runs after the list is filled, because GenerateId checks new ids against it.
        TakeBackFromTutorial(MetaTutorialManager.RevengeOpponentId);
        TakeBackFromTutorial(MetaTutorialManager.MultiplierOpponentId);
    }

    /// <summary>After a tutorial's attack that the program's end cut short. Under that id he would be taken for whomever it attacks next.</summary>
    private void TakeBackFromTutorial(string id)
    {
        if (!m_activeOpponents.Remove(id, out OpponentData opponent))
            return;
        // The town's text goes together with the tutorial's id; name, shields and date stay.
        opponent = opponent with { Id = GenerateId(), CityData = null };
        // The selection has to follow him to the new id, or it would point at nobody.
        if (IsSelectedOpponent(id))
            SelectedOpponentId = opponent.Id;
        SaveReceivedAttackData(opponent);
    }

    private void Forget(string opponentId)
    {
        // Otherwise the saved selection would name somebody who is gone.
        if (IsSelectedOpponent(opponentId))
            SelectedOpponentId = null;
        m_activeOpponents.Remove(opponentId);
        // Changes the config without writing the disk, so that a reward's grant can share the
        // caller's save.
        Write(OpponentsKey, m_activeOpponents);
    }

    private void SaveOpponents() => Save(OpponentsKey, m_activeOpponents);
}
