namespace Ironvale.Game.UI;

/// <summary>A card at the height of a row that names a player and leads to their profile.</summary>
public class InspectProfilePopup : Behaviour
{
    [Authored] private RectTransform m_Card = null!;
    [Authored] private Text m_UsernameText = null!;
    [Authored] private SceneObject m_ProfileButton = null!;
    [Authored] private SceneObject m_ThisIsYouText = null!;
    private Action? m_FillProfile;

    /// <param name="toggleCurrency">The profile hides the Diamond bar while it is open.</param>
    public void OpenCard(Vector3 position, ServerInterface.AllianceMemberInfo member, Faction faction, bool toggleCurrency)
    {
        PlayerWallet wallet = PlayerWallet.Get()!;
        m_FillProfile = () => OtherPlayerProfileScreen.Get()?.ReadLocalPlayerInfo(
            member.userid, member.username, wallet.GetAllianceInfo()?.name ?? "", member.level, member.pvpTier, faction, toggleCurrency);
        m_UsernameText.Value = member.username;
        m_ThisIsYouText.Active = member.userid == wallet.GetUserID();
        m_ProfileButton.Active = !m_ThisIsYouText.Active;
        m_Card.Position = m_Card.Position with { Y = position.Y };

        // The card must stay inside its list.
        float room = MathF.Max(((RectTransform)Transform).Size.Y - m_Card.Size.Y, 0) / 2;
        m_Card.AnchoredPosition = m_Card.AnchoredPosition with { Y = Math.Clamp(m_Card.AnchoredPosition.Y, -room, room) };
        UIZoopAnimation.StartZoop(Object, true);
    }

    public void OpenOtherPlayerProfileScreen()
    {
        m_FillProfile?.Invoke();
        ScreenManager.Get().OpenScreen(ScreenType.OtherPlayerProfile);
        DisableUI();
    }

    public void DisableUI() => UIZoopAnimation.StartZoop(Object, false);
}
