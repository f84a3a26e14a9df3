/*
 * Holds an editable level and prepares it for rating. Shape and Spawns are indexed by slot and
 * have to be Width times Height long; EnsureContentIsValid restores that after a change of size,
 * once Migrate has taken over what OldLayers holds. Preprocess copies the board into a LevelV2,
 * has a LevelRating rate it against the item templates, and stores the hits and star thresholds.
 * The queries for a single template or goal take the same path through Rate, but leave the
 * thresholds alone.
 */
using JetBrains.Annotations;
using Tallbrook.Board.Flow;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;
using Tallbrook.Framework.Render;

namespace Tallbrook.Board.Model.Levels;

/// <summary>A level as a designer's tools hold it, with their bookkeeping. The game plays <see cref="LevelV2"/>.</summary>
[Designer]
public sealed class Level : DataAsset
{
    private const int IdLength = 8;
    /// <summary>
    /// Applies only when EnsureContentIsValid has to correct a size. LevelCheck refuses boards with
    /// a side above the same 15.
    /// </summary>
    private const int MaxSize = 15;
    private const int DefaultGoldReward = 10;

    /// <summary>The id of the level that this one was made from.</summary>
    public string ParentId { get; set; } = "";

    public string UniqueId { get; set; } = "";

    [PublicAPI]
    public int IterationCount { get; set; }

    /// <summary>When the id was made, in Unix milliseconds.</summary>
    public long TimeStamp { get; set; }

    public int IndexInCollection { get; set; }

    /// <summary>Follows the name.</summary>
    public string Description { get; set; } = "";

    public int Width { get; set; }

    public int Height { get; set; }

    [PublicAPI]
    public int AllowedMoves { get; set; } = 50;

    [PublicAPI]
    public LevelFlags Flags { get; set; }

    [PublicAPI]
    public LevelDifficulty Difficulty { get; set; }

    [PublicAPI]
    public DifficultyConfigId DifficultyConfig { get; set; }

    public LevelGoal[] Goals { get; set; } = [];

    public LevelReward[] Rewards { get; set; } = [];

    [PublicAPI]
    public float InitialBoosterCharge { get; set; }

    /// <summary>Computed by <see cref="Preprocess"/>.</summary>
    public int ObstacleHitCount { get; set; }

    public int Version { get; set; }

    public TileGroup[] TileGroups { get; set; } = [];

    /// <summary>What <see cref="Migrate"/> reads.</summary>
    public GridLayer[] OldLayers { get; set; } = [];

    public List<LevelItemEntry> ItemEntries { get; set; } = [];

    /// <summary>One entry a slot.</summary>
    public LevelShapeEntry[] Shape { get; set; } = [];

    /// <summary>One entry a slot.</summary>
    public SpawnEntry[] Spawns { get; set; } = [];

    [PublicAPI]
    public string[] ItemOverrides { get; set; } = [];

    /// <summary>Computed by <see cref="Preprocess"/>.</summary>
    public float[] StarThresholds { get; set; } = [];

    [PublicAPI]
    public List<TutorialEntry> TutorialData { get; set; } = [];

    [PublicAPI]
    public WeakAssetReferenceT<LoadingScreenGameModePointer> LoadingScreenPointer { get; set; } = new();

    [PublicAPI]
    public List<OverridableSystemFieldData> OverridableFields { get; set; } = [];

    [PublicAPI]
    public LevelPropertyCollection Properties { get; set; } = new();

    public int SlotCount => Width * Height;

    [PublicAPI]
    public static bool MigrateLevel(Level level) => level.Migrate();

    /// <summary>What destroying an obstacle level by level scores.</summary>
    [PublicAPI]
    public static float GetScoreOfObstacle(ItemTemplate? template, ScoreManager? scoreManager, ItemDatabase? db)
    {
        // A missing argument gives a score of 0 and a log entry, not an exception. The log names
        // just the first one missing, in the order database, score manager, template.
        if (db is null || scoreManager is null || template is null)
        {
            EngineLog.Error(db is null ? "ItemDatabase is null" : scoreManager is null ? "ScoreManager is null" : "ItemTemplate is null");
            return 0f;
        }

        RatedTemplates items = new(db, scoreManager);
        return LevelRating.GetScoreOfObstacle(items.Describe(template), items);
    }

    [PublicAPI]
    public int GetVersion() => Version;

    [PublicAPI]
    public bool GetSlotEnabled(int slot) => Shape[slot] == LevelShapeEntry.Enabled;

    [PublicAPI]
    public bool ContainsGroup(int slot) => ItemEntries.Exists(entry => entry.IsGroup && entry.Slot == slot);

    public void GenerateNewUniqueId()
    {
        // ParentId stays as it is, so a copied level that gets its new id here still names its
        // parent.
        UniqueId = RandomString.GenerateUpperCaseAlphaNumeric(IdLength);
        TimeStamp = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
    }

    /// <summary>Makes it a level that comes from no other.</summary>
    [PublicAPI]
    public void ResetIds()
    {
        // The new id has to come first; otherwise ParentId would keep the id that is being
        // replaced.
        GenerateNewUniqueId();
        ParentId = UniqueId;
    }

    /// <summary>Makes the shape and the items from the old grid, unless there is a shape.</summary>
    /// <returns>Whether it did.</returns>
    public bool Migrate()
    {
        // A shape of full length counts as done, so a second call returns false and keeps items
        // edited since.
        if (Shape.Length == SlotCount || OldLayers.Length == 0)
            return false;

        Shape = new LevelShapeEntry[SlotCount];
        ItemEntries = [];
        for (int layer = 0; layer < OldLayers.Length; layer++)
        {
            // Tiles past the slot count are dropped: on a board of 3 by 2, a layer of 8 tiles
            // fills 6 slots.
            foreach ((int slot, Tile tile) in OldLayers[layer].Slots.Take(SlotCount).Index())
            {
                // Layer 0 alone decides the shape; the others only add items. A tile that is
                // enabled never becomes a pipe, whatever AllowFallThrough says.
                if (layer == 0)
                    Shape[slot] = tile.IsEnabled ? LevelShapeEntry.Enabled : tile.AllowFallThrough ? LevelShapeEntry.FallThrough : LevelShapeEntry.Disabled;
                // A default tile adds no item, though in layer 0 it can still enable its slot. The
                // layer's index becomes the item's Layer, so the order of OldLayers matters.
                if (tile.IsEnabled && tile != default)
                    ItemEntries.Add(new LevelItemEntry(tile.Id, tile.IsGroup, slot, (Layer)layer));
            }
        }

        return true;
    }

    /// <summary>Makes what is missing. A level whose size has changed starts empty.</summary>
    [PublicAPI]
    public void EnsureContentIsValid()
    {
        // Has to run before the shape is resized below. From then on Shape has its full length,
        // Migrate would do nothing, and the items in OldLayers would not be taken over.
        Migrate();
        // One side below 1 gets both clamped: 0 by 20 becomes 1 by 15.
        if (Width < 1 || Height < 1)
            (Width, Height) = (Math.Clamp(Width, 1, MaxSize), Math.Clamp(Height, 1, MaxSize));

        bool isResized = Shape.Length != SlotCount;
        if (isResized)
            (Shape, ItemEntries) = (new LevelShapeEntry[SlotCount], []);
        // Spawns of the wrong length are replaced on their own, without touching the shape or the
        // items.
        if (isResized || Spawns.Length != SlotCount)
            Spawns = [.. Enumerable.Repeat(new SpawnEntry([]), SlotCount)];
        Description = Name;
    }

    /// <summary>Gives gold to a level without rewards.</summary>
    /// <param name="goldReward">-1 for the usual amount.</param>
    [PublicAPI]
    public void ValidateRewards(int goldReward)
    {
        // Existing rewards are kept, whatever the argument. 0 is taken as an amount; -1 gives 10.
        if (Rewards.Length == 0)
            Rewards = [new LevelReward(LevelRewardType.Gold, goldReward == -1 ? DefaultGoldReward : goldReward)];
    }

    /// <summary>Rates a level without thresholds by the items and scores of the running session.</summary>
    [PublicAPI]
    public void ValidateStarThresholds()
    {
        // Needs a running session. Thresholds that exist are kept even if the level has changed
        // since; Preprocess renews them.
        if (StarThresholds.Length == 0)
            Preprocess(GameSession.Current!.ItemDatabase, GameSession.Current.GetSystem<ScoreManager>()!);
    }

    public void Preprocess(ItemDatabase db, ScoreManager scoreManager)
    {
        LevelRating rating = CreateRating(db, scoreManager);
        // Has to run before HitCount and Stars are read. Both stored results are replaced,
        // including hits that Rate has added.
        rating.RateLevel(Goals, IndexInCollection);
        (ObstacleHitCount, StarThresholds) = (rating.HitCount, rating.Stars);
    }

    /// <inheritdoc cref="LevelRating.RateItem"/>
    [PublicAPI]
    public (float Score, int Hits) GetScoreAndHitCountForTemplate(ItemTemplate template, ScoreManager scoreManager, ItemDatabase db, int slot) =>
        Rate(db, scoreManager, rating => rating.RateItem(new RatedTemplates(db, scoreManager).Describe(template), slot));

    /// <inheritdoc cref="LevelRating.RateGoal"/>
    [PublicAPI]
    public (float Score, int Hits) CalculateScoreForGoal(ItemDatabase db, ScoreManager scoreManager, LevelGoal goal) =>
        Rate(db, scoreManager, rating => rating.RateGoal(goal));

    private (float Score, int Hits) Rate(ItemDatabase db, ScoreManager scoreManager, Func<LevelRating, (float, int)> rate)
    {
        LevelRating rating = CreateRating(db, scoreManager);
        (float, int) result = rate(rating);
        // Adds to the stored count, where Preprocess sets it: with 12 stored, a query that finds 3
        // hits leaves 15. HitCount is read only after the callback has done its rating.
        ObstacleHitCount += rating.HitCount;
        return result;
    }

    /// <summary>
    /// The rating sees only the level properties set here, so another one that should influence it
    /// has to be added. Goals go to RateLevel separately.
    /// </summary>
    private LevelRating CreateRating(ItemDatabase db, ScoreManager scoreManager) => new(
        new LevelV2 { Width = Width, Height = Height, Shape = [.. Shape], Items = ItemEntries, Spawns = [.. Spawns], TileGroups = [.. TileGroups] },
        new RatedTemplates(db, scoreManager));
}
