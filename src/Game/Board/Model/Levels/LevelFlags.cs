namespace Tallbrook.Board.Model.Levels;

/// <summary>Rules of single levels. Levels store the numbers.</summary>
[Flags]
public enum LevelFlags
{
    None = 0,
    DisableSwapPowerUp = 1,
    DisableGunPowerUp = 2,
    DisableHammerPowerUp = 4,
    DisableRocketBooster = 8,
    DisablePreLevelBoosters = 32,
    DontAutoCalculateGoals = 64,

    /// <summary>Matches create no special pieces.</summary>
    DisableBoosterGenerator = 128,
    DisableTrainPowerUp = 256,
    DisableHydrantPowerUp = 512,
    DisableCauldronPowerUp = 1024,
    DisableZeplinPowerUp = 2048,
    SendStreakRewardsAfterFirstMove = 4096,
    DisableCrossFall = 8192,
    DisableDropManipulation = 16384,
    Easy = 32768,
    Medium = 65536,
    Hard = 131072,
    Tutorial = 262144,
    NoDiffConfig = 524288,
    ForceReturnToMainMenu = 1048576,
    ForceContinueLevelProgression = 2097152,
    ForceBoosterHint = 4194304,
    ForceUseLevelDiffConfig = 8388608,
    DisableHints = 67108864,

    /// <summary>Moves that are left earn nothing on the board.</summary>
    DisableLeftMovesAnimation = 536870912,
    UseForceBoosterHint = 1073741824,
}
