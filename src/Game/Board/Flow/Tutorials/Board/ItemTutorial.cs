using Tallbrook.Board.PowerUps;
using Tallbrook.Framework.Async;
using Tallbrook.Framework.Core;

namespace Tallbrook.Board.Flow;

/// <summary>Introduces a kind of item, until a tap or the timer ends it. The bar keeps out of the way.</summary>
public abstract class ItemTutorial : Tutorial
{
    public override void Start()
    {
        SetBarTutorialMode(true);
        base.Start();
    }

    protected override void OnFinished() => SetBarTutorialMode(false);

    private void SetBarTutorialMode(bool isActive)
    {
        foreach (PowerUpUIElement button in Session.SceneDependencyContainer.Resolve<PowerUpView>().Elements)
            button.SetTutorialMode(isActive, isPowerUpTutorial: false).Forget();
    }
}
