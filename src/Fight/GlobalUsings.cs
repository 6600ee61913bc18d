global using System.Numerics;
global using Engine;
global using Engine.Graphics;
global using Engine.Scene;
global using Quorvane.Combat;
global using Quorvane.Core;
global using Quorvane.Skills;
global using R3;
global using Character = Quorvane.Combat.Character;
