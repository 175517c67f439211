namespace Ironvale.Game.UI;

/// <summary>A card at the height of a row that names a player and leads to their profile.</summary>
public class InspectProfilePopup : Behaviour
{
    [Authored] private RectTransform m_Card = null!;
    [Authored] private Text m_UsernameText = null!;
    [Authored] private SceneObject m_ProfileButton = null!;
    [Authored] private SceneObject m_ThisIsYouText = null!;
    private PlayerSummary? m_Player;
    private bool m_ToggleCurrency;

    /// <summary>For a member of the player's own alliance.</summary>
    public void OpenCard(Vector3 position, AllianceMemberInfo member, Faction faction, bool toggleCurrency)
    {
        string alliance = PlayerWallet.Get()!.GetAllianceInfo()?.name ?? "";
        OpenCard(position, new PlayerSummary(member.userid, member.username, alliance, member.level, member.pvpTier, faction), toggleCurrency);
    }

    /// <param name="toggleCurrency">The profile hides the Diamond bar while it is open.</param>
    public void OpenCard(Vector3 position, PlayerSummary player, bool toggleCurrency = false)
    {
        m_Player = player;
        m_ToggleCurrency = toggleCurrency;
        m_UsernameText.Value = player.Name;
        m_ThisIsYouText.Active = player.UserID == PlayerWallet.Get()!.GetUserID();
        m_ProfileButton.Active = !m_ThisIsYouText.Active;
        m_Card.Position = m_Card.Position with { Y = position.Y };

        // The card must stay inside its list.
        float room = MathF.Max(((RectTransform)Transform).Size.Y - m_Card.Size.Y, 0) / 2;
        m_Card.AnchoredPosition = m_Card.AnchoredPosition with { Y = Math.Clamp(m_Card.AnchoredPosition.Y, -room, room) };
        UIZoopAnimation.StartZoop(Object, true);
    }

    public void OpenOtherPlayerProfileScreen()
    {
        m_Player?.OpenProfile(m_ToggleCurrency);
        DisableUI();
    }

    public void DisableUI() => UIZoopAnimation.StartZoop(Object, false);
}
