using Tallbrook.Board.Model;
using Tallbrook.Economy;
using Tallbrook.Engine.Assets;
using Tallbrook.Engine.Graphics;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.PowerUps;

/// <summary>A special piece that the player can begin a level with. His choice lasts from the popup to the level's start and isn't saved.</summary>
public sealed class PreLevelBoosterDefinition : DataAsset
{
    /// <summary>One of them is placed.</summary>
    [Designer]
    public ItemTemplateId[] TemplateIds { get; set; } = [];

    /// <summary>Saves know its free time by this name.</summary>
    [Designer]
    public string BoosterName { get; set; } = "";

    [Designer]
    public Sprite? Icon { get; set; }

    [Designer]
    public IntVariable OwnedCount { get; set; } = null!;

    [Designer]
    public PreLevelBoosterSpawnBehaviour SpawnBehaviour { get; set; } = null!;

    [Designer]
    public int Index { get; set; }

    [Designer]
    public PreLevelBoosterItemDefinition PurchasableDefinition { get; set; } = null!;

    /// <summary>Whether he has chosen it for the next level.</summary>
    public bool EnabledForSession { get; set; }

    /// <summary>Whether it costs nothing in the next level.</summary>
    public bool FreeForSession { get; set; }

    /// <summary>How many he has beside the one that he has chosen.</summary>
    public int IntermediateCount => OwnedCount.Value - (EnabledForSession ? 1 : 0);

    public string CountdownKey => field ??= "PLB_Infinite_v2_" + BoosterName;

    /// <summary>Whether its free time runs.</summary>
    public bool IsFree => CountdownManager.Instance.CountdownExists(CountdownKey);

    /// <summary>To be asked only while it <see cref="IsFree"/>.</summary>
    public float FreeRemainingTimeSeconds => TimeUtility.MsToSecF(CountdownManager.Instance.GetRemainingTime(CountdownKey));

    /// <summary>A level begins for which he has chosen it.</summary>
    public void ConsumeBooster()
    {
        bool wasFree = FreeForSession;
        EnabledForSession = FreeForSession = false;
        if (!wasFree && !IsFree)
            OwnedCount.Value--;
    }

    /// <summary>A level begins without it.</summary>
    public void ProcessUnused() => FreeForSession = false;

    /// <returns>0 if it has none.</returns>
    public ItemTemplateId GetTemplateId() => TemplateIds.Length == 0 ? default : TemplateIds[RandomCache.Next(0, TemplateIds.Length)];
}
