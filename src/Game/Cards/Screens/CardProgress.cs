namespace Ironvale.Game;

/// <summary>The bar that shows a card's spare copies against those needed for its next level.</summary>
public sealed class CardProgress : Behaviour
{
    /// <summary>So many copies are far more than any level needs, so that rounding them saves room.</summary>
    private const int PLENTY = 1000;

    [Authored] public Text? CardCount { get; private set; }
    [Authored] public ProgressBar? ProgressBar { get; private set; }
    [Authored] public SceneObject? ProgressBarFull { get; private set; }

    /// <summary>Whether the numbers stay when no copy is missing.</summary>
    [Authored] public bool CountsWhenFull { get; private set; } = true;

    /// <summary>Uses the full bar once there are enough copies.</summary>
    public void Show(IRosterItem card) => Show(card, card.GetCount() >= card.GetTNL());

    public void Show(IRosterItem card, bool isFull)
    {
        LocUtil.AssignText(CardCount, Describe(card.GetCount(), card.GetTNL()));
        CardCount!.Object.Active = !isFull || CountsWhenFull;
        ProgressBar!.Value = card.GetProgressPercent();
        ProgressBar.Object.Active = !isFull;
        ProgressBarFull!.Active = isFull;
    }

    /// <summary>What is left over for later levels stands apart.</summary>
    private static string Describe(int held, int needed)
    {
        string spare = UI.Util.LargeNumberToString(needed > 0 ? held - needed : held, PLENTY);
        return needed <= 0 ? spare
            : held > needed ? $"{UI.Util.ShareToString(needed, needed)}  +{spare}"
            : UI.Util.ShareToString(held, needed);
    }
}
