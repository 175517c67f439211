/*
 * Shows one roster card and lets the player ask the alliance for it. Init has to run before a
 * click, since the handlers use the card and the selector it stores. A click opens the request
 * button, after the selector has closed those of the other cards, and a second click closes it
 * again. OnRequested sends the request, refreshes the alliance page and closes the selector.
 */
namespace Ironvale.Game;

/// <summary>A card in the <see cref="DonationUnitSelector"/>; a click reveals its request button.</summary>
public sealed class DonationUnitItem : Behaviour
{
    [Authored] private Image m_Portrait = null!;
    [Authored] private CardRarity m_RarityFrame = null!;
    [Authored] private Text m_LevelText = null!;
    [Authored] private Image m_APFrame = null!;
    [Authored] private Text m_APText = null!;
    [Authored] private CardProgress m_Progress = null!;
    [Authored] private SceneObject m_RequestPopup = null!;
    private IRosterItem m_RosterItem = null!;
    private DonationUnitSelector m_ParentScreen = null!;

    public void Init(IRosterItem card, DonationUnitSelector selector)
    {
        m_RosterItem = card;
        m_ParentScreen = selector;
        Object.Name = CardDB.Get(card.GetID())!.m_Name;
        m_Portrait.Sprite = SpriteLoader.GetImage(card.GetCoreID());
        m_RarityFrame.Show(card.GetRarity());
        m_LevelText.Value = $"{LocUtil.Localize("Text_Cards_LevelShort")} {card.GetLevel()}";
        m_APFrame.Sprite = CardLook.GetCostPlate(card is RosterSpell);
        // A card that costs nothing shows no cost plate.
        m_APFrame.Object.Active = card.GetAPCost() > 0;
        m_APText.Value = card.GetCostText();
        m_Progress.Show(card);
        HideRequestPopup();
    }

    public void ShowRequestPopup()
    {
        m_ParentScreen.OnItemSelected(this);
        m_RequestPopup.Active = true;
    }

    public void HideRequestPopup() => m_RequestPopup.Active = false;

    public void OnSelected()
    {
        if (m_RequestPopup.Active)
            HideRequestPopup();
        else
            ShowRequestPopup();
    }

    public void OnRequested()
    {
        ServerInterface.StartDonationRequest(m_RosterItem.GetID());
        // Noted as just made, without waiting for the server's answer, and before the page is
        // refreshed.
        AllianceManager.NoteDonationRequest(age: 0);
        AllianceUIManager.Get()?.Refresh();
        m_ParentScreen.Close();
    }
}
