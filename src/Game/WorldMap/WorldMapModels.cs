namespace Ironvale.Game;

/// <summary>The pieces that each faction sees on the areas of the world map.</summary>
public sealed class WorldMapModels
{
    /// <summary>Indexed by <see cref="ModelType"/>.</summary>
    public Template[] m_BraskModels = [], m_SkarnModels = [];

    public enum ModelType
    {
        Controlled,
        Invasion,
        HQ,
        Unlockable,
        HiddenCampaign,
        Campaign,
    }

    public Template GetModel(ModelType type) =>
        (PlayerWallet.Get()!.GetPlayerFaction() == Faction.Skarn ? m_SkarnModels : m_BraskModels)[(int)type];
}
