using Ironvale.ContentBuild.Data;

namespace Ironvale.ContentBuild.Progression;

/// <summary>
/// Simulates a player's base progression from the tables: visits at fixed hours, fights, collects, keeps one builder busy and upgrades the
/// headquarters once enough of what it allows is built.
/// </summary>
internal sealed class SimulatedPlayer
{
    private const double ENOUGH_BUILT = 2 / 3.0;
    private const double HOURS_PER_VISIT = 0.25;
    private const double FIRST_VISIT = 1;
    private const double BATTLES_WON_PER_VISIT = 1.5;

    /// <summary>Half of the opponents are players, who yield up to three times the loot of a PvE base.</summary>
    private const double LOOT_PER_WIN = 2;

    private const double HOURS_A_PRODUCER_HOLDS = 10;

    /// <summary>
    /// Camps, achievements and levels pay about 1500 Diamonds in the first weeks. Half are spent on saving time; the rest and later income
    /// go to the store.
    /// </summary>
    private const double DIAMONDS_FOR_TIME = 750;
    private const double DAYS_OF_DIAMONDS = 25;

    /// <summary>Each crate holds this fraction of a battle's loot; about one is opened per visit.</summary>
    private const double LOOT_PER_CRATE = 0.2;

    private static readonly CurrencyType[] s_Resources = [CurrencyType.Oil, CurrencyType.Gold];

    /// <summary>Cards in use stay one level below the headquarters; half of them are better than common.</summary>
    private const double CARDS_IN_USE = 12 * 1.5;

    private readonly BaseEconomy m_Economy;
    private readonly List<DesignRow> m_CardLevels;
    private readonly List<Site> m_Sites = [];
    private readonly Dictionary<CurrencyType, double> m_Stock = new() { [CurrencyType.Oil] = 1500, [CurrencyType.Gold] = 0 };
    private readonly Site m_Headquarters;

    private double m_BuilderFree;
    private double m_Diamonds;
    private double m_LastVisit;
    private Site? m_InWork;
    private int m_BuildingXP;

    private sealed class Site(BuildingPlan plan, int level)
    {
        public BuildingPlan Plan => plan;
        public int Level { get; set; } = level;
    }

    public SimulatedPlayer(DesignFolder design)
    {
        m_Economy = new BaseEconomy(design);
        m_CardLevels = design["levels"];
        m_Headquarters = new Site(Find("Build_HQ"), 1);
        m_Sites.Add(m_Headquarters);
        GrantStores();
    }

    public int HQ => m_Headquarters.Level;

    public bool IsDone => m_InWork == null && HQ == BaseEconomy.HQ_LEVELS && GetJobs().Count == 0;

    /// <summary>The day on which each headquarters level was completed.</summary>
    public Dictionary<int, double> Reached { get; } = new() { [1] = 0 };

    /// <summary>The jobs started in the first hour, with their start minute and duration.</summary>
    public List<(double Minute, string Building, int Level, int Minutes)> FirstHour { get; } = [];

    public Dictionary<CurrencyType, double> Earned { get; } = s_Resources.ToDictionary(currency => currency, _ => 0.0);
    public Dictionary<CurrencyType, double> Spent { get; } = s_Resources.ToDictionary(currency => currency, _ => 0.0);

    /// <param name="hour">Hours since the first start of the game.</param>
    public void Visit(double hour)
    {
        Finish(hour);
        Earn(hour - m_LastVisit);
        if (hour <= DAYS_OF_DIAMONDS * 24)
            m_Diamonds += (hour - m_LastVisit) / 24 * DIAMONDS_FOR_TIME / DAYS_OF_DIAMONDS;
        m_LastVisit = hour;
        double end = hour + (hour == 0 ? FIRST_VISIT : HOURS_PER_VISIT);
        double now = hour;
        while (m_InWork == null && Choose() is { } job)
        {
            Start(job, now);
            if (m_BuilderFree > end && !PayToFinish(job, now))
                return;
            now = m_BuilderFree;
            Finish(now);
        }
    }

    private BuildingPlan Find(string name) => m_Economy.Buildings.Single(plan => plan.Name == name);

    private void Earn(double hours)
    {
        foreach (CurrencyType currency in s_Resources)
        {
            double made = m_Sites.Where(site => site.Level > 0 && m_Economy.GetProduct(site.Plan.Name) == currency)
                .Sum(site => m_Economy.GetRate(site.Plan.Name, site.Level)) * Math.Min(hours, HOURS_A_PRODUCER_HOLDS);
            double loot = currency == CurrencyType.Gold && HQ < ResourceRules.FIRST_LEVEL_WITH_GOLD ? 0 : m_Economy.GetLoot(currency, HQ);
            double income = Math.Clamp(GetCapacity(currency) - m_Stock[currency], 0, made + loot * (BATTLES_WON_PER_VISIT * LOOT_PER_WIN + LOOT_PER_CRATE));
            m_Stock[currency] += income;
            Earned[currency] += income;
        }
    }

    private double GetCapacity(CurrencyType currency)
    {
        int withoutStores = currency == CurrencyType.Oil ? 5000
            : HQ < ResourceRules.FIRST_LEVEL_WITH_GOLD ? 0
            : 1000;
        return withoutStores
            + m_Sites.Where(site => site.Level > 0 && m_Economy.GetStored(site.Plan.Name) == currency)
                .Sum(site => m_Economy.GetCapacity(site.Plan.Name, site.Level));
    }

    private void Finish(double now)
    {
        if (m_InWork == null || now < m_BuilderFree)
            return;

        m_InWork.Level++;
        m_BuildingXP += m_InWork.Plan.GetXP(m_InWork.Level);
        if (m_InWork == m_Headquarters)
        {
            Reached[HQ] = m_BuilderFree / 24;
            GrantStores();
        }

        m_InWork = null;
    }

    /// <summary>Buildings that come with the land don't have to be built.</summary>
    private void GrantStores()
    {
        foreach (BuildingPlan plan in m_Economy.Buildings.Where(plan => !plan.Placed && !plan.Hidden && plan != m_Headquarters.Plan))
        {
            while (m_Sites.Count(site => site.Plan == plan) < plan.GetLimit(HQ))
                m_Sites.Add(new Site(plan, 1));
        }
    }

    private Site? Choose()
    {
        List<Site> jobs = GetJobs();
        if (HQ < BaseEconomy.HQ_LEVELS && GetShareBuilt() >= ENOUGH_BUILT && GetPlayerLevel() >= m_Economy.GetPlayerLevelFor(HQ + 1))
            return CanPay(m_Headquarters) ? m_Headquarters : PickQuickest(jobs.Where(job => CanPay(job) && LeavesEnough(job)));
        return PickQuickest(jobs.Where(CanPay));
    }

    private int GetPlayerLevel() => PlayerLevelSheet.GetLevel(
        m_BuildingXP + (int)(CARDS_IN_USE * m_CardLevels.Where(row => row.Whole("Level") < HQ).Sum(row => row.Number("XP"))));

    /// <summary>Shortest job first, because the builder is the bottleneck.</summary>
    private static Site? PickQuickest(IEnumerable<Site> jobs) => jobs.MinBy(job => (job.Plan.GetMinutes(job.Level + 1), GetOil(job)));

    /// <summary>Cheap jobs continue while the player saves for the headquarters.</summary>
    private bool LeavesEnough(Site job) => GetOil(job) < GetOil(m_Headquarters) / 10.0 || m_Economy.GetStored(job.Plan.Name) != CurrencyType.None;

    private List<Site> GetJobs()
    {
        List<Site> jobs = [.. m_Sites.Where(site => site != m_Headquarters && site.Level < site.Plan.GetHighestLevel(HQ))];
        foreach (BuildingPlan plan in m_Economy.Buildings.Where(plan => plan.Placed && m_Sites.Count(site => site.Plan == plan) < plan.GetLimit(HQ)))
            jobs.Add(new Site(plan, 0));
        return jobs;
    }

    private double GetShareBuilt()
    {
        double allowed = m_Economy.Buildings.Where(plan => !plan.Hidden && plan != m_Headquarters.Plan)
            .Sum(plan => plan.GetLimit(HQ) * plan.GetHighestLevel(HQ));
        return m_Sites.Where(site => site != m_Headquarters).Sum(site => site.Level) / allowed;
    }

    private static int GetOil(Site job) => job.Plan.GetOil(job.Level + 1);

    private static int GetIntel(Site job) => job.Plan.GetIntel(job.Level + 1);

    private bool CanPay(Site job) => GetOil(job) <= m_Stock[CurrencyType.Oil] && GetIntel(job) <= m_Stock[CurrencyType.Gold];

    private void Start(Site job, double now)
    {
        Pay(CurrencyType.Oil, GetOil(job));
        Pay(CurrencyType.Gold, GetIntel(job));
        m_InWork = job;
        if (now < 1 && job.Plan.GetMinutes(job.Level + 1) > 0)
            FirstHour.Add((now * 60, job.Plan.Name, job.Level + 1, job.Plan.GetMinutes(job.Level + 1)));
        m_BuilderFree = now + job.Plan.GetMinutes(job.Level + 1) / 60.0;
        if (job.Level == 0)
            m_Sites.Add(job);
    }

    private bool PayToFinish(Site job, double now)
    {
        int price = BuildingPlan.GetDiamonds(job.Plan.GetMinutes(job.Level + 1));
        if (price > m_Diamonds)
            return false;

        m_Diamonds -= price;
        m_BuilderFree = now;
        return true;
    }

    private void Pay(CurrencyType currency, int price)
    {
        m_Stock[currency] -= price;
        Spent[currency] += price;
    }
}
