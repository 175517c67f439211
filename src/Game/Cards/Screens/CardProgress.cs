namespace Ironvale.Game;

/// <summary>The bar that shows a card's spare copies against those needed for its next level.</summary>
public sealed class CardProgress : Behaviour
{
    [Authored] public Text? CardCount { get; private set; }
    [Authored] public ProgressBar? ProgressBar { get; private set; }
    [Authored] public SceneObject? ProgressBarFull { get; private set; }

    /// <summary>Uses the full bar once there are enough copies.</summary>
    public void Show(IRosterItem card) => Show(card, card.GetCount() >= card.GetTNL());

    public void Show(IRosterItem card, bool isFull)
    {
        LocUtil.AssignText(CardCount, card.GetTNL() > 0 ? UI.Util.ShareToString(card.GetCount(), card.GetTNL()) : Core.Util.FormatNumber(card.GetCount()));
        ProgressBar!.Value = card.GetProgressPercent();
        ProgressBar.Object.Active = !isFull;
        ProgressBarFull!.Active = isFull;
    }
}
