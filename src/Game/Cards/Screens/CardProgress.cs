namespace Ironvale.Game;

/// <summary>The bar that shows a card's spare copies against those needed for its next level.</summary>
public sealed class CardProgress : Behaviour
{
    /// <summary>So many copies are far more than any level needs, so that rounding them saves room.</summary>
    private const int PLENTY = 1000;

    [Authored] public Text? CardCount { get; private set; }
    [Authored] public ProgressBar? ProgressBar { get; private set; }
    [Authored] public SceneObject? ProgressBarFull { get; private set; }

    /// <summary>Uses the full bar once there are enough copies.</summary>
    public void Show(IRosterItem card) => Show(card, card.GetCount() >= card.GetTNL());

    public void Show(IRosterItem card, bool isFull)
    {
        string held = UI.Util.LargeNumberToString(card.GetCount(), PLENTY);
        LocUtil.AssignText(CardCount, card.GetTNL() > 0 ? $"{held}/{Core.Util.FormatNumber(card.GetTNL())}" : held);
        ProgressBar!.Value = card.GetProgressPercent();
        ProgressBar.Object.Active = !isFull;
        ProgressBarFull!.Active = isFull;
    }
}
