namespace Ironvale.Game.Developer;

/// <summary>Stands in for the player's counters and the game's pictures, which only a running game has.</summary>
internal sealed class SampleWallet : IResourceBars, ISpriteSource
{
    private readonly Dictionary<CurrencyType, SampleBar> m_Bars = [];

    public void Add(CurrencyType type, SampleBar bar) => m_Bars[type] = bar;

    public IResourceBar? Get(CurrencyType type) => m_Bars.GetValueOrDefault(type);

    public Sprite? GetImage(int coreID) => null;

    public Sprite? GetNamedImage(string name) => Sprites.Find(name);

    public Sprite? GetCurrencyImage(CurrencyType type) => Sprites.Find(type == CurrencyType.Unit ? "Icon_Credits" : "Icon_" + type);

    public Sprite? GetCargoImageFromGrade(string cargoID) => Sprites.Find("Icon_Crates");
}
