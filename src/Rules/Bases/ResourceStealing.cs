namespace Ironvale.Rules;

/// <summary>What an attack can take from a player, by the victim's headquarters. The "Credits" columns hold the rules for Gold.</summary>
[Sheet("ResourceStealing")]
public sealed class ResourceStealing
{
    public int m_OppHQLvl;
    public float m_StoredMetalPercent;
    public float m_UncollectedMetalPercent;
    public int m_MaxMetalAvailable;
    public float m_StoredOilPercent;
    public float m_UncollectedOilPercent;
    public int m_MaxOilAvailable;
    public float m_StoredCreditsPercent;
    public float m_UncollectedCreditsPercent;
    public int m_MaxCreditsAvailable;
    public int m_ProtectedResources_Metal;
    public int m_ProtectedResources_Oil;
    public int m_ProtectedResources_Intel;
    public int m_MaxBattlesLossProcessed_PerDay;
}
