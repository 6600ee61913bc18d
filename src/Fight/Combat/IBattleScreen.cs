using SkiaSharp;

namespace Quorvane.Combat;

/// <summary>What fighters can show on the battle screen.</summary>
public interface IBattleScreen
{
    /// <summary>A number that rises from a position in the world; a critical one has a colored star in front.</summary>
    void ShowDamageText(string text, Vector3 worldPos, float size, SKColor color, SKColor? criticalMark = null);

    /// <summary>A short word in the player's language that rises from a position in the world.</summary>
    void ShowDamageTextFont(string textKey, Vector3 worldPos, float size, SKColor color);

    /// <summary>The screen's edge flashes red.</summary>
    void SetDamagedVignette();

    void FlashUltimateGauge();
    void AddPlayerCCStateUI(SkillEffectName effect, float duration);
    void SetPlayerStatus();
    void FlashExperience();
    void HideMoveHints();
    void Talk(Character speaker, string textKey);
    void ShowLuckySkill();
}
