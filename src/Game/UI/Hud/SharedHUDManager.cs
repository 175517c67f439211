using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The HUD manager for modes without their own; its rectangle is the origin of flying rewards.</summary>
public sealed class SharedHUDManager : LoadingClientBehaviour, IHUDManager
{
    private static SharedHUDManager? s_Singleton;

    public RectTransform Rect => (RectTransform)Transform;

    public static SharedHUDManager? Get() => s_Singleton.Exists() ? s_Singleton : null;

    public void ShowHUD()
    {
    }

    public void HideMost()
    {
    }

    public void HideAll()
    {
    }

    protected override void WhenCreated() => s_Singleton = this;
}
