namespace Tallbrook.Board.View;

public static class SkeletalAnimatorHelperExtensions
{
    /// <summary>Lets one layer alone show: all others lose their weight, also if there is no such layer.</summary>
    public static void SetLayerWeight(this SkeletalAnimatorHelper helper, int layer, float weight)
    {
        for (int i = 0; i < helper.Animator.LayerCount; i++)
            helper.Animator.SetLayerWeight(i, i == layer ? weight : 0f);
    }
}
