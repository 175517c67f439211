namespace Ironvale.Game;

/// <summary>The pieces that each faction sees on the areas of the world map.</summary>
public sealed class WorldMapModels
{
    /// <summary>Indexed by <see cref="ModelType"/>. Of a camp it is the flag; the landmark stands beside it.</summary>
    public Template[] m_BraskModels = [], m_SkarnModels = [];

    /// <summary>What the grounds of the camps are known by.</summary>
    public Landmark[] m_Landmarks = [];

    /// <summary>What takes the place of the headquarters' first model as it grows, the lowest level first.</summary>
    public Growth[] m_Headquarters = [];

    public enum ModelType
    {
        Controlled,
        Invasion,
        HQ,
        Unlockable,
        HiddenCampaign,
        Campaign,
        WonCampaign,

        /// <summary>Land that the next radar level opens.</summary>
        Surveyed,
    }

    public Template GetModel(ModelType type) => (PlayerWallet.Get()!.GetPlayerFaction() == Faction.Skarn ? m_SkarnModels : m_BraskModels)[(int)type];

    /// <summary>Returns the headquarters as it looks at a level.</summary>
    public Template GetHeadquarters(int level) => Array.FindLast(m_Headquarters, growth => growth.m_Level <= level) is not { } grown
        ? GetModel(ModelType.HQ)
        : PlayerWallet.Get()!.GetPlayerFaction() == Faction.Skarn ? grown.m_SkarnModel : grown.m_BraskModel;

    public Template? FindLandmark(string ground) => Array.Find(m_Landmarks, landmark => landmark.m_Ground == ground)?.m_Model;

    /// <summary>The landmark of a battle ground, as it appears on the map.</summary>
    public sealed class Landmark
    {
        [SceneName] public string m_Ground = "";
        public Template m_Model = null!;
    }

    public sealed class Growth
    {
        public int m_Level;
        public Template m_BraskModel = null!, m_SkarnModel = null!;
    }
}
