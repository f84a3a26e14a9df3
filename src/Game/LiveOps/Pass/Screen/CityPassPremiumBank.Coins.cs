namespace Tallbrook.LiveOps;

/// <summary>Points beyond the last step become coins. Only a full bank pays, at the end of the cycle.</summary>
public sealed partial class CityPassPremiumBank
{
    public const int StepRequiredProgress = 10;

    private static CityPassEvent Pass => CityPassManager.Instance.ActiveEvent!;

    public static bool IsFull(int uiProgress) =>
        GetBankCoinProgress(uiProgress == CityPassManager.ShownProgress ? CityPassSavedData.UIProgress : uiProgress) >= Pass.BankRewardAmount;

    public static int GetBankStartProgress() => CityPassManager.Instance.GetLastStep().EndProgress;

    /// <summary>Negative well before the bank's start.</summary>
    public static int GetBankCoinProgress(int uiProgress) =>
        Pass.BankRewardInterval * Math.Min((uiProgress - GetBankStartProgress()) / StepRequiredProgress, Pass.BankRewardAmount / Pass.BankRewardInterval);

    public static int GetBankCurrentStepProgress(int uiProgress) => (uiProgress - GetBankStartProgress()) % StepRequiredProgress;
}
