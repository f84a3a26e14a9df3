/*
 * Gives the economy code one shared object through which it reads and changes the player's
 * counters. The first use of Default builds it, and its field initialisers look up each variable
 * by name through Load. The properties keep no copy but read the variable at each call, and a few
 * of them also write to it. Repair goes over the same variables and resets those out of range, so
 * a counter added as a field has to be added to its list too.
 */
using Tallbrook.Engine.Platform;
using Tallbrook.Framework.Core;

namespace Tallbrook.Economy;

/// <summary>The saved counters of what the player owns. A counter whose variable is missing is logged and stays null.</summary>
public sealed class UserInventory
{
    /// <summary>A saved counter beyond it is taken for damaged.</summary>
    public const int MostOfAnything = 1_000_000_000;

    private static UserInventory? s_default;

    public readonly IntVariable GoldVariable = Load("Int_Gold");
    public readonly IntVariable TicketVariable = Load("Int_Tickets");
    public readonly IntVariable LivesVariable = Load("Int_LivesCount");
    public readonly IntVariable MaxReachedLevel = Load("Int_MaxReachedLevel");
    public readonly IntVariable PreLevelBooster1Variable = Load("Int_PLB_1");
    public readonly IntVariable PreLevelBooster2Variable = Load("Int_PLB_2");
    public readonly IntVariable PreLevelBooster3Variable = Load("Int_PLB_3");
    public readonly IntVariable PowerUp1Variable = Load("Int_PowerUp_Hammer");
    public readonly IntVariable PowerUp2Variable = Load("Int_PowerUp_Train");
    public readonly IntVariable PowerUp3Variable = Load("Int_PowerUp_Hydrant");
    public readonly IntVariable PowerUp4Variable = Load("Int_PowerUp_Cauldron");
    public readonly IntVariable PowerUp5Variable = Load("Int_PowerUp_Zeplin");
    public readonly IntVariable AttackCountVariable = Load("Int_AttackCount");
    public readonly IntVariable ShieldCountVariable = Load("Int_Shield");

    /// <summary>The level that is played next.</summary>
    public readonly IntVariable CurrentLevel = Load("Int_CurrentLevel");

    /// <summary>
    /// Clears the shared instance on disposal, so that the next use of Default looks the variables
    /// up again. Code that has kept the old object still holds the old variables.
    /// </summary>
    private UserInventory() => StaticLifetimeUtility.RegisterDisposeCallback(static () => s_default = null);

    public static UserInventory Default => s_default ??= new UserInventory();

    /// <summary>
    /// Has no setter, so a change goes through GoldVariable.
    /// </summary>
    public int Gold => GoldVariable.Value;

    public int Ticket
    {
        get => TicketVariable.Value;
        set => TicketVariable.Value = value;
    }

    /// <summary>Only the <see cref="LivesManager"/> changes them.</summary>
    public int Lives => LivesVariable.Value;

    public int MaxReachedLevelValue => MaxReachedLevel.Value;

    public int CurrentLevelValue => CurrentLevel.Value;

    /// <summary>Rockets.</summary>
    public int PreLevelBooster1 => PreLevelBooster1Variable.Value;

    /// <summary>TNT.</summary>
    public int PreLevelBooster2 => PreLevelBooster2Variable.Value;

    /// <summary>Light balls.</summary>
    public int PreLevelBooster3 => PreLevelBooster3Variable.Value;

    /// <summary>Hammers.</summary>
    public int PowerUp1 => PowerUp1Variable.Value;

    /// <summary>Trains.</summary>
    public int PowerUp2 => PowerUp2Variable.Value;

    /// <summary>Hydrants.</summary>
    public int PowerUp3 => PowerUp3Variable.Value;

    /// <summary>Cauldrons.</summary>
    public int PowerUp4 => PowerUp4Variable.Value;

    /// <summary>Zeppelins.</summary>
    public int PowerUp5 => PowerUp5Variable.Value;

    public int AttackCount
    {
        get => AttackCountVariable.Value;
        set => AttackCountVariable.Value = value;
    }

    public int ShieldCount
    {
        get => ShieldCountVariable.Value;
        set => ShieldCountVariable.Value = value;
    }

    /// <summary>Brings the counters of a damaged save back to where nothing is owed and nothing overflows.</summary>
    internal void Repair()
    {
        IntVariable?[] counters =
        [
            GoldVariable, TicketVariable, LivesVariable, MaxReachedLevel, PreLevelBooster1Variable, PreLevelBooster2Variable, PreLevelBooster3Variable,
            PowerUp1Variable, PowerUp2Variable, PowerUp3Variable, PowerUp4Variable, PowerUp5Variable, AttackCountVariable, ShieldCountVariable,
            CurrentLevel,
        ];
        // OfType also drops null entries, so a variable that failed to load is passed over. A
        // count of -1 or 1,000,000,001 is picked, while 0 and exactly 1,000,000,000 stay as they
        // are.
        IntVariable[] absurd = [.. counters.OfType<IntVariable>().Where(static counter => counter.Value is < 0 or > MostOfAnything)];
        if (absurd.Length == 0)
            return;
        // Logged before the loop, because the reset replaces the values that the message reports.
        EngineLog.Error($"The save is damaged; these start anew: {string.Join(", ", absurd.Select(static counter => $"{counter.Name} ({counter.Value})"))}.");
        foreach (IntVariable counter in absurd)
            counter.ResetToDefault();
    }

    /// <summary>
    /// Catches a failed lookup so that one bad variable does not keep the others from loading. The
    /// null is hidden from the compiler, so reading the matching property later throws.
    /// </summary>
    private static IntVariable Load(string name)
    {
        try
        {
            return Variable.Get<IntVariable>(name);
        }
        catch (Exception exception)
        {
            Log.Exception(new InvalidOperationException($"UserInventory: Failed to load variable {name}", exception));
            return null!;
        }
    }
}
