namespace Ironvale.Game;

/// <summary>A reminder that is shown while the player is away; its texts are already localized.</summary>
public sealed class Notification
{
    /// <summary>Unique within one scheduling pass.</summary>
    public string m_Id = "";
    public string m_Header = "";
    public string m_Body = "";

    /// <summary>Seconds from now.</summary>
    public double m_Delay;
    public int m_Priority;
    public bool m_Repeat;
    public int m_Badges;
    public Color m_Color = Color.Parse("FF00FF");
}
