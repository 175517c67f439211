using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>
/// The boat that delivers Credits from the map's areas: it arrives once there are some, waits to be emptied and leaves. At most one comes
/// per visit to the base.
/// </summary>
public sealed class CreditCollectionManger : LoadingClientBehaviour
{
    private const float CHECK_INTERVAL = 10;
    private const int FEWEST_ICONS = 15, MOST_ICONS = 30;

    private static readonly NameHash s_Intro = "Intro", s_Idle = "Idle", s_Outro = "Outro", s_End = "End";

    private static CreditCollectionManger? s_Singleton;

    private Animator? m_Anim;
    private long m_CachedCreds;
    private int m_OwnedBases;

    /// <summary>0 until received from the server.</summary>
    private long m_TimeStamp;
    private float m_Timer = CHECK_INTERVAL;

    /// <summary>No boat has been called yet.</summary>
    private bool m_NotCollected = true;
    private bool m_ShowNotier = true;

    [Authored] private Template? m_SkarnBoat;
    [Authored] private Template? m_BraskBoat;

    /// <summary>Where the marker floats; null puts it over the boat.</summary>
    [Authored] private Transform? m_CreditAnchor;

    static CreditCollectionManger() => Host.OnReset(static () => s_Singleton = null);

    private MapCreditData? Income => MapCreditDB.Instance.GetForAreas(m_OwnedBases);

    public static CreditCollectionManger? Get() => s_Singleton.Exists() ? s_Singleton : null;

    /// <summary>Credits per hour.</summary>
    public float GetCreditGenerationRate() => Income?.m_TotalCreditsPerHr ?? 0;

    public long GetCredCapacity() => Income?.m_StorageCapacity ?? 0;

    /// <summary>The server time since which Credits have accumulated.</summary>
    public long GetTimestamp() => m_TimeStamp;

    /// <summary>The Credits that were there already at that time.</summary>
    public long GetStartAmount() => m_CachedCreds;

    /// <summary>The number of map areas that generate Credits.</summary>
    public int GetOwnedBases() => m_OwnedBases;

    /// <summary>Applies the server's values; never spawns a second boat.</summary>
    public void Init(ResourceBoat? boat)
    {
        if (boat == null)
            return;
        m_OwnedBases = Math.Max(boat.nodeCount, 0);
        m_TimeStamp = boat.startTime;
        m_CachedCreds = boat.amount;
        if (m_NotCollected)
            CalculateCreds();
    }

    /// <summary>Called when the player taps the marker.</summary>
    public void CollectCredits()
    {
        m_NotCollected = false;
        ServerInterface.CompleteCreditCollection(ProcessCollectCredits);
    }

    public bool ProcessCollectCredits(CreditCollectionsResponse reply)
    {
        if (reply.cur == null)
            return true;
        long before = CurrencyManager.Instance.GetAmountOf(CurrencyType.Unit);
        CurrencyManager.Instance.SetCurrencies(reply.cur, CurrencySource.collect_credits);
        long gained = CurrencyManager.Instance.GetAmountOf(CurrencyType.Unit) - before;
        int icons = (int)Maths.Lerp(FEWEST_ICONS, MOST_ICONS, (float)gained / Math.Max(1, GetCredCapacity()));
        if (m_CreditAnchor.Exists())
            WorldUINotificationManager.NotifyCollected(gained, icons, m_CreditAnchor, CurrencyType.Unit, FinishCollection);
        Init(reply.resourceBoat);
        ServerInterface.GetAchievementList();
        return true;
    }

    public void FinishCollection() => m_Anim?.Set(s_Outro);

    protected override void WhenCreated() => s_Singleton = this;

    protected override void WhenDestroyed()
    {
        if (s_Singleton == this)
            s_Singleton = null;
    }

    protected override void PostLoadUpdate()
    {
        if (m_NotCollected)
        {
            m_Timer -= Time.Step;
            if (m_Timer > 0)
                return;
            CalculateCreds();
            m_Timer = CHECK_INTERVAL;
        }
        else if (m_Anim.Exists())
        {
            FollowBoat(m_Anim);
        }
    }

    private void FollowBoat(Animator boat)
    {
        if (m_ShowNotier && boat.Current().Hash == s_Idle)
        {
            WorldUINotificationManager.Get()?.SpawnResourceMarker(null, m_CreditAnchor!);
            m_ShowNotier = false;
        }

        if (boat.Current().Hash != s_End)
            return;
        World.Destroy(boat.Transform.Root.Object);
        m_Anim = null;
    }

    private void CalculateCreds()
    {
        if (m_TimeStamp == 0)
            return;
        double hours = (ServerTime.UtcNowTimestamp - m_TimeStamp) / (double)ServerTime.SECONDS_PER_HOUR;
        long credits = ResourceRules.GetBoatCredits(DBManager.Tables, m_OwnedBases, m_CachedCreds, hours);
        if (credits <= MathF.Ceiling(GlobalTunableDB.Instance.ResourceCollectionNotificationThreshold * GetCredCapacity()))
            return;
        m_NotCollected = false;
        SpawnBoat();
    }

    private void SpawnBoat()
    {
        if ((PlayerWallet.Get()!.GetPlayerFaction() == Faction.Skarn ? m_SkarnBoat : m_BraskBoat) is not { } template)
            return;
        m_Anim = World.Copy(template).GetBelow<Animator>(inactive: true);
        m_Anim?.Set(s_Intro);
        if (!m_CreditAnchor.Exists())
            m_CreditAnchor = m_Anim?.Transform;
    }
}
