using SkiaSharp;

namespace Quorvane.Tests;

/// <summary>A panel and its scene that record requests and leave the answers to the test.</summary>
internal class PanelStub : IBattlePanel, IBattleScene, IDisposable
{
    public PanelStub() => BattleScene.Current = this;

    public List<string> Shown { get; } = [];

    /// <summary>Texts of speech bubbles.</summary>
    public List<string> Said { get; } = [];

    public List<BattleMusic> Music { get; } = [];

    /// <summary>Choices stay open for the test to make.</summary>
    public bool LeavesChoicesOpen { get; init; }

    public IBattleSound Sound { get; init; } = new Silence();
    public bool IsCovered { get; set; }

    public virtual void ShowChoice(BattleChoice choice)
    {
        if (LeavesChoicesOpen)
            return;
        choice.Decide();
        choice.Close();
    }

    public virtual void ShowRevive() => Shown.Add("revive");
    public void ShowResult(BattleResult result) => Shown.Add("result");

    public IBattlePanel OpenPanel(BattleManager battle) => this;
    public void RunAfterSignIn(Action next) => next();
    public void ReturnHome(BattleManager battle, Action cleanUp) => cleanUp();

    public IEnumerator<Wait> ShowDialogue(params DialogueLine[] lines)
    {
        Shown.AddRange(lines.Select(line => line.TextKey));
        yield break;
    }

    public void ShowBossNotice() { }
    public void ShowMonster(MonsterKey key) { }
    public void ShowMoveHint() { }
    public void ShowSurprise(Character fighter) { }
    public void ShowAdChest() => Shown.Add("chest");
    public void CloseAllPopup() { }
    public void SetBackground(BattleContents contents, int area) { }
    public void PlayMusic(BattleManager battle, BattleMusic music) => Music.Add(music);
    public virtual void PointAt(string? control) { }
    public void ShowDamageText(string text, Vector3 worldPos, float size, SKColor color, SKColor? criticalMark = null) { }
    public void ShowDamageTextFont(string textKey, Vector3 worldPos, float size, SKColor color) { }
    public void SetDamagedVignette() { }
    public void FlashUltimateGauge() { }
    public void AddPlayerCCStateUI(SkillEffectName effect, float duration) { }
    public void SetPlayerStatus() { }
    public void FlashExperience() { }
    public void HideMoveHints() { }
    public void Talk(Character speaker, string textKey) => Said.Add(textKey);
    public void ShowLuckySkill() => Shown.Add("luck");

    public void Dispose() => BattleScene.Current = null;
}
