/*
 * Writes the present Diamond price of finishing the popup's building on a button and passes clicks
 * to the popup, which does the checking and paying.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Finishes a construction instantly for Diamonds.</summary>
public sealed class SpeedUpGemButton : Behaviour
{
    private SpeedUpPopUp? m_ParentScreen;

    [Authored] public Button? Button { get; private set; }
    [Authored] public Text? QuantityText { get; private set; }

    public void Initialize(SpeedUpPopUp parent) => m_ParentScreen = parent;

    /// <summary>
    /// The popup must have been set by Initialize and must have a building; the price is
    /// recalculated at each call.
    /// </summary>
    public void UpdateQuantityText() => Prices.WriteOnButton(QuantityText, m_ParentScreen!.GetBuilding()!.CalculateInstantCompleteCost());

    public void OnButtonClicked() => m_ParentScreen?.SpeedUpWithGems();

    protected override void WhenCreated() => Button!.Clicked.Add(OnButtonClicked);
}
