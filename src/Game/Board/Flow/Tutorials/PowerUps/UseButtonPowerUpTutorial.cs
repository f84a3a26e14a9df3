using Tallbrook.Board.Events;
using Tallbrook.Engine.Ui;

namespace Tallbrook.Board.Flow;

/// <summary>Teaches a power-up that its own view starts with a button. It ends when the power-up has done its work.</summary>
public abstract class UseButtonPowerUpTutorial : PowerUpTutorialBase
{
    private bool m_isUsed;

    public abstract Button UseButton { get; }

    public override void Start()
    {
        UseButton.Clicked.Add(OnUseButtonClicked);
        Listen((ref PowerUpBoardActionFinishedEvent _) => Finish());
        base.Start();
    }

    public override void Dispose()
    {
        base.Dispose();
        UseButton.Clicked.Remove(OnUseButtonClicked);
        TutorialView.HideText();
    }

    protected override void ShowHowToUse()
    {
        if (!m_isUsed)
            ShowSecondText();
    }

    private void OnUseButtonClicked()
    {
        m_isUsed = true;
        TutorialView.HideText();
    }
}
