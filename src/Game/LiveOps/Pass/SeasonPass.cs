using Tallbrook.Engine.Scene;

namespace Tallbrook.LiveOps;

/// <summary>Puts the pass on the home screen.</summary>
public static class SeasonPass
{
    public static void Add(Transform root)
    {
        CityPassManager.Add(root);
        CityPassEventEndPopup.Add(root);
        CityPassBankRewardAnimation.Add(root);
    }
}
