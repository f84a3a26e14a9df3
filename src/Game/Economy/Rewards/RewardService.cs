using Tallbrook.Board.Events;
using Tallbrook.Board.Model;
using Tallbrook.Board.Model.Levels;
using Tallbrook.Economy.Events;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Engine.Loop;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>The one place where a reward becomes a change of what the player has. It also knows the pictures of rewards.</summary>
public sealed class RewardService : Service<RewardService>, IEventHandler<SessionInitializedEvent>, IEventHandler<LevelSuccessRewardCollectEvent>
{
    /// <summary>What the level's counter shows before moves and special pieces are added.</summary>
    private const int PlainLevelReward = 100;

    private const int TicketsWithNothingLeft = 200;
    private const int GoldLessThanTickets = 70;
    private const int PlainGold = 30;

    private readonly Dictionary<RewardType, Sprite> m_rewardIcons = [];
    private readonly Dictionary<RewardType, Sprite> m_mixedRewardIcons = [];
    private readonly Dictionary<RewardType, Sprite> m_nonRibbonIcons = [];

    [Designer]
    private LevelDifficultyRewardData[] m_difficultyRewardData = [];

    [Designer]
    private RewardData[] m_rewardData = [];

    /// <summary>Pictures with a ribbon for the amount.</summary>
    [Designer]
    private RewardIcon[] m_rewardIconReferences = [];

    /// <summary>Pictures of which only the unlimited kinds have a ribbon.</summary>
    [Designer]
    private RewardIcon[] m_mixedRewardIconReferences = [];

    [Designer]
    private RewardIcon[] m_nonRibbonIconReferences = [];

    [Designer]
    private string[] m_giftBoxIconReferences = [];

    [Designer]
    private string m_chestIconReference = "";

    private LevelDifficulty m_lastDifficulty = LevelDifficulty.Easy;
    private Sprite?[] m_giftBoxIcons = [];

    /// <summary>Null until it has been loaded, like all pictures here.</summary>
    public Sprite? ChestIcon { get; private set; }

    /// <summary>Adds the amount, or lengthens the unlimited time by so many seconds, and writes the save.</summary>
    public void GiveReward(RewardType type, int amount)
    {
        if (!TryGiveUnlimitedReward(type, amount))
        {
            if (Array.Find(m_rewardData, row => row.Type == type) is { } row)
                row.Variable.Add(amount);
            else
                Log.Error($"Reward type not found: {type}", this);
        }

        GlobalSave.SaveToDisk();
    }

    /// <summary>Grants all in one write, which also takes to the disk what the caller has marked as paid.</summary>
    public void GiveRewards(IEnumerable<Reward> rewards) => GlobalSave.SaveTogether(() =>
    {
        foreach (Reward reward in rewards)
            GiveReward(reward.Type, reward.Amount);
    });

    /// <summary>False for the kinds that are counted.</summary>
    public bool TryGiveUnlimitedReward(RewardType type, int amount)
    {
        if (type == RewardType.LivesUnlimited)
        {
            EventManager.Global.SendEvent(new UnlimitedLivesStartEvent(amount));
            return true;
        }

        TimedVariableType? booster = type switch
        {
            RewardType.RocketUnlimited => TimedVariableType.PLB1,
            RewardType.TNTUnlimited => TimedVariableType.PLB2,
            RewardType.LightballUnlimited => TimedVariableType.PLB3,
            _ => null,
        };
        if (booster is not null)
            EventManager.Global.SendEvent(new TimedVariableAddEvent(booster.Value, amount));
        return booster is not null;
    }

    public Sprite? GetRewardIcon(RewardType type) => m_rewardIcons.GetValueOrDefault(type);

    public Sprite? GetMixedRewardIcon(RewardType type) => m_mixedRewardIcons.GetValueOrDefault(type);

    public Sprite? GetNonRibbonRewardIcon(RewardType type) => m_nonRibbonIcons.GetValueOrDefault(type);

    /// <summary>An index outside the list gives its nearest end.</summary>
    public Sprite? GetGiftBoxIcon(int index) => m_giftBoxIcons[Math.Clamp(index, 0, m_giftBoxIcons.Length - 1)];

    /// <summary>False and 1 for a difficulty that multiplies nothing.</summary>
    public bool TryGetRewardMultiplier(LevelDifficulty difficulty, out int multiplier)
    {
        LevelDifficultyRewardData? row = Array.Find(m_difficultyRewardData, row => row.Difficulty == difficulty);
        multiplier = row?.Multiplier ?? 1;
        return row is not null;
    }

    /// <summary>For the level that was started last.</summary>
    public bool TryGetLastRewardMultiplier(out int multiplier) => TryGetRewardMultiplier(m_lastDifficulty, out multiplier);

    public void OnEventReceived(ref SessionInitializedEvent evt) => m_lastDifficulty = evt.Session?.Level.Difficulty ?? m_lastDifficulty;

    public void OnEventReceived(ref LevelSuccessRewardCollectEvent evt)
    {
        int earned = evt.LastInLevelReward;
        bool isInLeague = CaptainsLeagueUtility.IsActive;
        if (!isInLeague)
            evt.Rewards.Add(new LevelRewardV2(LevelRewardType.Ticket, earned > PlainLevelReward ? earned : TicketsWithNothingLeft));

        int gold = isInLeague ? earned : earned - GoldLessThanTickets;
        evt.Rewards.Add(new LevelRewardV2(LevelRewardType.Gold, gold > 0 ? gold : PlainGold));
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventManager.Global.AddListener<SessionInitializedEvent>(this);
        EventManager.Global.AddListener<LevelSuccessRewardCollectEvent>(this, Priority.Critical);
        LoadSprites();
    }

    private static void Load(string name, Action<Sprite> keep) => EngineHost.Current.Assets.LoadLater<Sprite>(name).Completed += request =>
    {
        if (request.Result is { } sprite)
            keep(sprite);
    };

    private static void Load(RewardIcon[] references, Dictionary<RewardType, Sprite> icons)
    {
        foreach (RewardIcon reference in references)
            Load(reference.Icon, sprite => icons.Add(reference.Type, sprite));
    }

    private void LoadSprites()
    {
        Load(m_rewardIconReferences, m_rewardIcons);
        m_giftBoxIcons = new Sprite?[m_giftBoxIconReferences.Length];
        foreach ((int index, string name) in m_giftBoxIconReferences.Index())
            Load(name, sprite => m_giftBoxIcons[index] = sprite);
        Load(m_chestIconReference, sprite => ChestIcon = sprite);
        Load(m_mixedRewardIconReferences, m_mixedRewardIcons);
        Load(m_nonRibbonIconReferences, m_nonRibbonIcons);
    }

    [Designer]
    private sealed class LevelDifficultyRewardData
    {
        public LevelDifficulty Difficulty { get; set; }

        public int Multiplier { get; set; }
    }

    [Designer]
    private sealed class RewardData
    {
        public RewardType Type { get; set; }

        public IntVariable Variable { get; set; } = null!;
    }

    [Designer]
    private sealed class RewardIcon
    {
        public RewardType Type { get; set; }

        /// <summary>The name of the sprite.</summary>
        public string Icon { get; set; } = "";
    }
}
