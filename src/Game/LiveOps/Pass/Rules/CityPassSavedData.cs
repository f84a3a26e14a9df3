using JetBrains.Annotations;
using Tallbrook.Framework.Core;

namespace Tallbrook.LiveOps;

/// <summary>The player's cycle as it stands in the save. Every change goes to the disk at once.</summary>
public static class CityPassSavedData
{
    private const string InGameProgressKey = "citypass_ingame_progress";
    private const string UIProgressKey = "citypass_ui_progress";
    private const string ButtonProgressKey = "citypass_ui_btn_progress";
    private const string StartDateKey = "citypass_event_start_date";
    private const string EndDateKey = "citypass_event_end_date";
    private const string TutorialKey = "citypass_tutorial_completed";
    private const string EndSequenceKey = "citypass_end_sequence_played";
    private const string BankPaidKey = "citypass_bank_paid";

    /// <summary>All points that were earned.</summary>
    public static int InGameProgress
    {
        get => Config.Get(InGameProgressKey, 0);
        set => Save(InGameProgressKey, value);
    }

    /// <summary>The points that the pass screen has shown, or has begun to.</summary>
    public static int UIProgress
    {
        get => Config.Get(UIProgressKey, 0);
        set => Save(UIProgressKey, value);
    }

    /// <summary>The points that the button at home has shown.</summary>
    public static int ButtonProgress
    {
        get => Config.Get(ButtonProgressKey, 0);
        set => Save(ButtonProgressKey, value);
    }

    public static bool TutorialCompleted
    {
        get => Config.Get(TutorialKey, false);
        set => Save(TutorialKey, value);
    }

    public static bool EndSequencePlayed
    {
        get => Config.Get(EndSequenceKey, false);
        set => Save(EndSequenceKey, value);
    }

    /// <summary>Keeps an end that was cut short from paying the bank again.</summary>
    public static bool BankPaid
    {
        get => Config.Get(BankPaidKey, false);
        set => Save(BankPaidKey, value);
    }

    /// <summary>Whether a cycle is saved, even one that lies ahead because the clock was set back.</summary>
    public static bool HasCycle => Config.Get(StartDateKey, 0L) > 0;

    public static bool GetRewardClaimStatus(int index, bool premium) => Config.Get(ClaimKey(index, premium), false);

    public static (bool Regular, bool Premium) GetRewardClaimStatus(int index) => (GetRewardClaimStatus(index, false), GetRewardClaimStatus(index, true));

    [PublicAPI]
    public static void SetRegularRewardClaimed(int index) => Save(ClaimKey(index, premium: false), true);

    [PublicAPI]
    public static void SetPremiumRewardClaimed(int index) => Save(ClaimKey(index, premium: true), true);

    /// <summary>Sets the flag without writing, so that it reaches the disk together with the grant that follows.</summary>
    public static void MarkClaimed(int index, bool premium) => Config.Set(ClaimKey(index, premium), true);

    public static void SetEventDates(DateTime start, DateTime end)
    {
        Config.Set(StartDateKey, CityPassUtility.GetUnixMilliseconds(start));
        Save(EndDateKey, CityPassUtility.GetUnixMilliseconds(end));
    }

    public static void GetEventDates(out DateTime start, out DateTime end)
    {
        start = CityPassUtility.GetDateTimeFromUnixMilliseconds(Config.Get(StartDateKey, 0L));
        end = CityPassUtility.GetDateTimeFromUnixMilliseconds(Config.Get(EndDateKey, 0L));
    }

    /// <param name="count">How many steps the pass has.</param>
    /// <param name="deleteInGame">Whether the earned points go too.</param>
    public static void ResetProgress(int count, bool deleteInGame)
    {
        if (deleteInGame)
            Config.Delete(InGameProgressKey);
        foreach (string key in (string[])[UIProgressKey, StartDateKey, EndDateKey, TutorialKey, ButtonProgressKey, EndSequenceKey, BankPaidKey])
            Config.Delete(key);
        for (int index = 0; index < count; index++)
        {
            Config.Delete(ClaimKey(index, premium: false));
            Config.Delete(ClaimKey(index, premium: true));
        }

        GlobalSave.SaveToDisk();
    }

    private static string ClaimKey(int index, bool premium) => $"citypass_reward_{index}_{(premium ? "premium" : "regular")}";

    private static void Save<T>(string key, T value)
    {
        Config.Set(key, value);
        GlobalSave.SaveToDisk();
    }
}
